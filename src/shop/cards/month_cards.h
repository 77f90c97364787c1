// Shops for those who hold month cards lead to them.
#pragma once

bool MayOfferMonthCards();   // the player can still buy one
void OpenMonthCards();       // on the screen that he came from

// The fight of two camps.
#pragma once

void SendToServerCampBaseData();   // the answer opens its screen

// The landlord card game.
#pragma once
#include <cstdint>

enum class CardTable : std::uint32_t { FromHall, Queued, Running };   // why it opens
void OpenCardTable(std::uint32_t matchQueue, CardTable reason);
void ShowGivenBeans(std::uint32_t beans);
void OnCardPurchase(bool isBought);   // closes the offer of beans or recorders, if it is open

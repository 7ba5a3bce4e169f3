// Adds birds, piggies and items to the player's inventories for manual tests. Called from the developers' menu.
#pragma once

namespace talvora::Test {

void AddProductItemsForMarketTest();  // does nothing yet, so it isn't in the menu
void AddPiggyForTest();               // up to five of each kind
void AddUnitForTest();                // up to four of each kind
void AddItemForTest();                // permanent tickets, and tickets that expire at midnight
void Request();                       // sends the stored requests now

}  // namespace talvora::Test

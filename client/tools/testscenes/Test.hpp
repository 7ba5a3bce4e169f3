// Fills the player's inventories with what tests by hand need. The developers' menu calls these.
#pragma once

namespace talvora::Test {

void AddProductItemsForMarketTest();  // nothing so far, so the menu leaves it out
void AddPiggyForTest();               // five of each
void AddUnitForTest();                // four of each
void AddItemForTest();                // two of the tickets that stay, one of those that end tonight
void Request();                       // delivers what is deferred, now

}  // namespace talvora::Test

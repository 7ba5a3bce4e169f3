/*
 * Presses the buttons of the sample purchase page and checks that finishing an item works on the
 * delivery the page has requested itself. The test fetches the same delivery separately, to learn
 * the sequence numbers and to see what is still waiting.
 */
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "client/tools/samples/SamplePage.hpp"
#include "tests/peers/platform/PlatformTest.hpp"

namespace talvora {
namespace {

using PurchaseExampleTest = PlatformTest;

TEST_F(PurchaseExampleTest, FinishesTheEnteredItemOfTheShownDelivery) {
  As("Ann");
  const auto page = MakePurchaseExample(ExampleType::Standard);
  std::map<std::string, SamplePage::Control> controls;
  for (const SamplePage::Group& group : page->Groups()) {
    for (const SamplePage::Control& control : group) controls[control.Name] = control;
  }
  const auto press = [&](const char* name) {
    controls.at(name).OnPress();
    frames(1);
  };
  const auto waiting = [&] { return Get<KIVOItemDelivery>(KIVOPayment::RequestItemDelivery); };

  *controls.at("PurchaseId").Field = "talvora.gem_pinch";
  // Neither purchase is finished, so both items wait together and one delivery has two sequence
  // numbers to choose from.
  press("Buy");
  press("Buy");
  const KIVOItemDelivery both = waiting();
  *controls.at("Sequence2").Field = std::to_string(both.Items.at(0).ItemSequence);
  press("Finish");
  EXPECT_EQ(waiting().Items.size(), 2u) << "the example hasn't requested the delivery yet";

  press("Delivery");
  EXPECT_EQ(page->textString.find(both.Receipt), std::string::npos);
  press("Finish");
  ASSERT_EQ(waiting().Items.size(), 1u);
  EXPECT_EQ(waiting().Items[0].ItemSequence, both.Items.at(1).ItemSequence);
}

}  // namespace
}  // namespace talvora

/*
 * Checks the C++ proxies of a native cloud library: values, errors, ownership, callbacks and
 * collections. A failed native call leaves its error pending on the calling thread until a later
 * check throws it. An asynchronous call leaves a context in its proxy's PendingCallbacks, and a
 * trampoline uses that context to find the handler. Tests pick the next answer with
 * SetNextOutcome, and Heard returns what handlers said and what was logged.
 */
#include <thread>

#include "client/sdk/cloud/services/NetworkTime.hpp"
#include "client/sdk/cloud/services/Storage.hpp"
#include "client/sdk/cloud/social/Message.hpp"
#include "tests/client/sdk/cloud/TestCloud.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora::Zumbra {
namespace {

using BindingTest = TestCloud;
using Words = std::pair<ErrorKind, std::string>;

const std::string StaleTime = "log: [Zumbra.NetworkTime] Ignoring callback from previously disposed object instance";

// Calls that fail. Both ignore the error, so it stays pending.
void LeaveNullReference() { CallNative<"new_Variant_6", Handle>(Handle()); }
void LeaveArgumentNull() { CallNative<"new_Variant_1", Handle>(Text()); }

TEST_F(BindingTest, MissingFunctionIsNamedInEachError) {
  // The second round shows that a failed lookup is reported again, and not just the first time.
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Thrown([] { CallNative<"Session_Upcast", Handle>(Handle()); }),
              Words(ErrorKind::NotSupported, "Unable to find method for p/invoke: 'Session_Upcast'"));
  }
}

TEST_F(BindingTest, ValuesArriveUnchanged) {
  for (const char* text : {"", "돼지 🐷"}) EXPECT_EQ(Variant(text).StringValue(), text);
  // A missing text is an error, while the empty text above is a value like others.
  EXPECT_EQ(Thrown([] { Variant{Text()}; }).first, ErrorKind::ArgumentNull);
  EXPECT_EQ(Variant(std::int64_t{1} << 40).IntValue(), std::int64_t{1} << 40);
  EXPECT_EQ(Variant(2.5).DoubleValue(), 2.5);
  EXPECT_TRUE(Variant(true).BoolValue());
  EXPECT_EQ(Variant().GetVariantType(), Variant::VariantType::TypeNull);

  Version version;
  version.SetMajor(256);  // true as a 32-bit number, but its lowest byte is 0
  EXPECT_TRUE((CallNative<"Version_Major_get", bool>(version)));
}

TEST_F(BindingTest, ErrorsStayPendingOnTheirThread) {
  // Two errors are left so that the second has to be chained to the first. The other thread sees
  // neither of them, and reading a number back does not check for them.
  LeaveNullReference();
  LeaveNullReference();
  std::thread([] { EXPECT_EQ(Variant("mine").StringValue(), "mine"); }).join();
  EXPECT_EQ(Variant(1).IntValue(), 1);
  // Setting an error in this way while one is pending is itself refused, and "late" does not join
  // the chain that is thrown next.
  EXPECT_EQ(Thrown([] { SWIGPendingException::Set(Error(ErrorKind::IO, "late")); }).first, ErrorKind::Application);
  EXPECT_EQ(Thrown([] { Variant("checked"); }),
            Words(ErrorKind::NullReference, "The object is null. <- The object is null."));

  // The throw above cleared the chain, so only these two errors appear. The earlier one becomes
  // the inner exception, placed before the parameter name.
  LeaveNullReference();
  LeaveArgumentNull();
  EXPECT_EQ(Thrown(SWIGPendingException::ThrowIfPending),
            Words(ErrorKind::ArgumentNull, "The text is null. Inner Exception: The object is null. [text]"));
}

TEST_F(BindingTest, OnlyOwnersDeleteTheirObject) {
  const int before = cloud().CountUndeletedObjects();
  Message owner("hello");
  Message view(owner.CPtr(), false);
  // Copying makes a new native object even from a view that owns nothing. The count thus goes up
  // by 1 for the owner, 0 for the view and 1 for the copy, then down by 1 at the first Dispose of
  // the owner and by 0 at the second, which leaves before + 1.
  const Message copy = view;
  view.Dispose();
  EXPECT_EQ(owner.GetContent(), "hello");
  owner.Dispose();
  owner.Dispose();
  EXPECT_EQ(cloud().CountUndeletedObjects(), before + 1);
  EXPECT_EQ(copy.GetContent(), "hello");
  EXPECT_EQ(owner.CPtr(), nullptr);
  EXPECT_EQ(Thrown([&] { owner.GetId(); }),
            Words(ErrorKind::ObjectDisposed, "Cannot access a disposed object. [Message]"));

  // Disposing the object that one call returned must not spoil what the next call returns.
  ZUMBRASDK::SdkVersion()->Dispose();
  EXPECT_EQ(ZUMBRASDK::SdkVersion()->GetMinor(), ZUMBRASDK::SetUp().MorvaleSdkMinor);
}

TEST_F(BindingTest, RefusedCallsKeepNoContext) {
  NetworkTime time(*mia);
  EXPECT_EQ(Thrown([&] { time.Sync(Says("time"), {}); }), Words(ErrorKind::Argument, "handler should be a delegate"));
  time.Dispose();
  EXPECT_EQ(Thrown([&] { time.Sync(Says("time"), Says("failed")); }).first, ErrorKind::ObjectDisposed);
  // Both refusals must come before a context is registered or release it again, since no answer
  // would ever do so.
  EXPECT_EQ(Contexts::CountAll(), 0u);
  mia->Dispose();
  EXPECT_EQ(Thrown([&] { NetworkTime{*mia}; }).first, ErrorKind::NullReference);
}

TEST_F(BindingTest, CallbacksRunAtAnyTimeAndOnAnyThread) {
  NetworkTime time(*mia);
  const auto sync = [&](Outcome outcome) {
    cloud().SetNextOutcome(outcome);
    time.Sync([this, main = std::this_thread::get_id()](auto now) { Say(now, std::this_thread::get_id() == main); },
              Says("failed"));
  };
  sync(Outcome::AtOnce);
  EXPECT_EQ(Heard(0), "1700000000 1");
  sync(Outcome::Late);
  sync(Outcome::OnOtherThread);
  sync(Outcome::Fails);
  // The answer given at once has already released its context; the other three still wait, even
  // the one from the other thread.
  EXPECT_EQ(time.PendingCallbacks().size(), 3u);
  // The late answer was requested first but is heard last, so answers need not keep the order of
  // their calls. The 0 marks a handler that ran outside the main thread.
  EXPECT_EQ(Heard(), "1700000000 0; failed 1 The cloud can't be reached.");
  EXPECT_EQ(Heard(30), "1700000000 1");
  EXPECT_TRUE(time.PendingCallbacks().empty());
  EXPECT_TRUE(time.IsSync());
}

TEST_F(BindingTest, CallbacksWithReleasedContextsOnlyLogAWarning) {
  NetworkTime owner(*mia);
  // The temporary proxy dies at the end of this statement and takes its context with it, while the
  // native object lives on in the owner and still answers.
  NetworkTime(owner.CPtr(), false).Sync(Says("time"), Says("failed"));
  EXPECT_EQ(Heard(), StaleTime);

  owner.Sync(Says("time"), Says("failed"));
  const Context context = owner.PendingCallbacks().front();
  EXPECT_EQ(Heard(), "time 1700000000");
  // The success answer has released the context that both handlers shared, so a failure reported
  // afterwards finds nothing to run.
  NetworkTime::SyncErrorCallback::Trampoline(context, 1, "again");
  EXPECT_EQ(Heard(), StaleTime);
  // This callback has to return a text to its caller, even when there is no handler to supply one.
  EXPECT_EQ(ToTextAndFree(Storage::DataSetConflictCallback::Trampoline(Context::None, "key", "a", "b")), "");
}

TEST_F(BindingTest, HandlersMayThrowOrDestroyTheirProxy) {
  ExpectLoggedError("oops");
  ExpectLoggedError("not found");
  auto time = std::make_unique<NetworkTime>(*mia);
  time->Sync([](auto) { throw std::runtime_error("oops"); }, Says("failed"));
  EXPECT_EQ(Heard(), "log: NetworkTime.SyncSuccessCallback: oops");
  // The context is released although its handler threw.
  EXPECT_TRUE(time->PendingCallbacks().empty());

  // The handler destroys its own proxy and then reads its capture, which works only if the running
  // handler outlives the proxy's contexts. A text of 99 characters is too long to be stored inside
  // the string object itself.
  time->Sync([&, words = std::string(99, 'x')](auto) { time.reset(), Say(words.size()); }, Says("failed"));
  EXPECT_EQ(Heard(), "99");

  Storage storage(*mia);
  storage.Get("key", Says("got"), [](auto&&...) { throw std::runtime_error("oops"); });
  Heard();
  ASSERT_EQ(storage.PendingCallbacks().size(), 1u);
  // The context is known but has no handler of this type. That gives a different log line from a
  // stale context, and the context stays pending.
  Storage::DataSetCallback::Trampoline(storage.PendingCallbacks().front(), "key");
  EXPECT_EQ(
      Heard(),
      "log: Storage.DataSetCallback: AsyncCallInfo - handler for type 'Zumbra.Storage.DataSetCallback' not found.");
  EXPECT_EQ(storage.PendingCallbacks().size(), 1u);
}

TEST_F(BindingTest, PendingErrorStopsOnlyHandlersWithTextsOrObjects) {
  ExpectLoggedError("The object is null.");
  NetworkTime time(*mia);
  time.Sync(Says("time"), Says("failed"));
  cloud().SetNextOutcome(Outcome::Fails);
  time.Sync(Says("time"), Says("failed"));
  // The success handler takes just a number and runs in spite of the pending error. The failure
  // handler takes a text, so the error is thrown before it runs and is logged, and its context is
  // released all the same.
  LeaveNullReference();
  EXPECT_EQ(Heard(), "time 1700000000; log: NetworkTime.SyncErrorCallback: The object is null.");
  EXPECT_TRUE(time.PendingCallbacks().empty());
}

TEST_F(BindingTest, ListsCanBeModified) {
  StringList list(Texts{"a", "b", "c"});
  // Adding the list to itself gives a,b,c,a,b,c. The next steps lead to a,a,b,c, then z,a,a,b,c,
  // then z,r,r,a,a,b,c, and SetRange overwrites the last two with x,y.
  list.AddRange(list);
  list.RemoveRange(1, 2);
  list.Insert(0, "z");
  list.InsertRange(1, *StringList::Repeat("r", 2));
  list.SetRange(5, StringList(Texts{"x", "y"}));
  // Turns z,r,r into r,r,z at the front; the first r then becomes s and the second is removed.
  list.Reverse(0, 3);
  list.SetItem(0, "s");
  list.RemoveAt(1);
  EXPECT_EQ(Spelled(SwigTypeExtensions::ToList(list)), "[s,z,a,a,x,y]");
  EXPECT_EQ(Spelled(SwigTypeExtensions::ToList(*list.GetRange(4, 2))), "[x,y]");
  EXPECT_EQ(std::tuple(list.IndexOf("a"), list.LastIndexOf("a"), list.IndexOf("?"), list.LastIndexOf("?")),
            std::tuple(2, 3, -1, -1));
  EXPECT_TRUE(list.Remove("z") && !list.Contains("z"));

  Texts target(5);
  const std::string tooMany = "Number of elements to copy is too large.";
  // The list now holds s,a,a,x,y. Index 5 is one past the end, a capacity of 4 is below the size,
  // 5 elements don't fit behind offset 1, and only 4 remain from index 1. The last copy fits
  // exactly, and "nothing" stands for no error.
  const std::pair<std::function<void()>, std::string> refusals[]{
      {[&] { list[5]; }, "The index is out of range. [index]"},
      {[&] { list.SetCapacity(4); }, " [Capacity]"},
      {[&] { list.CopyTo(-1, target, 0, 0); }, "Value is less than zero [index]"},
      {[&] { list.CopyTo(target, 1); }, tooMany},
      {[&] { list.CopyTo(1, target, 0, 5); }, tooMany},
      {[&] { list.CopyTo(target); }, "nothing"}};
  for (const auto& [act, words] : refusals) EXPECT_EQ(Thrown(act).second, words);
  EXPECT_EQ(Spelled(target), "[s,a,a,x,y]");
}

TEST_F(BindingTest, ListElementsAreViewsUntilCopied) {
  Messages list;
  list.Add(Message("one"));
  // Changes the element inside the list, because the index operator returns a view. ToList and
  // CopyTo make copies, which survive the Dispose below.
  list[0].SetId("changed");
  const MessageList copies = SwigTypeExtensions::ToList(list);
  MessageList array(1);
  list.CopyTo(array);
  list.Dispose();
  EXPECT_EQ(copies[0].GetId(), "changed");
  EXPECT_EQ(array[0].GetContent(), "one");
}

TEST_F(BindingTest, MapsAreReadByKeyAndPair) {
  VariantDict map;
  map.Add("a", Variant(1));
  map.SetItem("b", Variant(2));
  EXPECT_EQ(Thrown([&] { map.Add("a", Variant()); }).first, ErrorKind::Argument);
  EXPECT_EQ(Thrown([&] { map["c"]; }).first, ErrorKind::ArgumentOutOfRange);
  EXPECT_FALSE(map.TryGetValue("c"));
  EXPECT_EQ(Spelled(map.Values()), "[1,2]");
  // Removing a pair needs both key and value to match, and "a" holds 1.
  EXPECT_FALSE(map.Remove(VariantDict::Pair("a", Variant(2))));
  EXPECT_TRUE(map.Remove(VariantDict::Pair("a", Variant(1))));
  std::vector<VariantDict::Pair> pairs(2);
  map.CopyTo(pairs, 1);
  EXPECT_EQ(Spelled(pairs[1]), "b=2");
}

TEST_F(BindingTest, EnumeratorDetectsAChangedSize) {
  StringDict map = SwigTypeExtensions::ToSwigDict(TextMap{{"a", "1"}, {"b", "2"}});
  auto walk = map.GetEnumerator();
  const auto current = [&] { return Thrown([&] { walk.Current(); }).second; };
  EXPECT_EQ(current(), "Enumeration not started.");
  ASSERT_TRUE(walk.MoveNext());
  // Just the size is compared: with 3 entries instead of 2 the walk stops, and once "c" is removed
  // it goes on from where it was. The new value for "b" keeps the size and goes unnoticed.
  map.Add("c", "3");
  EXPECT_FALSE(walk.MoveNext());
  EXPECT_EQ(current(), "Collection modified.");
  map.Remove("c");
  map.SetItem("b", "new");
  ASSERT_TRUE(walk.MoveNext());
  EXPECT_EQ(walk.Current().second, "new");
  EXPECT_FALSE(walk.MoveNext());
  EXPECT_EQ(current(), "Enumeration finished.");
  map.Clear();
  EXPECT_EQ(Thrown([&] { walk.Reset(); }).second, "Collection modified.");
}

}  // namespace
}  // namespace talvora::Zumbra

#include <thread>

#include "client/sdk/device/GameSettings.hpp"
#include "client/telemetry/logs/Debug.hpp"
#include "client/telemetry/logs/FileLogger.hpp"
#include "client/telemetry/logs/MarrikReporter.hpp"
#include "client/telemetry/logs/Skelda.hpp"
#include "client/telemetry/logs/SkeldaManager.hpp"
#include "client/telemetry/logs/SkeldaQueue.hpp"
#include "engine/json/Json.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

using Lines = std::vector<std::string>;

// Keeps each request pending until the test answers it.
struct HeldHttp : Http {
  std::vector<std::shared_ptr<HttpExchange>> Sent;
  void start(std::shared_ptr<HttpExchange> exchange) override { Sent.push_back(std::move(exchange)); }
};

class LogsTest : public TestGame {
 protected:
  void SetUp() override { Start(); }
  void configure(AppSettings& settings) override {
    settings.device = DeviceFacts{.model = "Phone", .system = "Linux", .memory = 1 << 30};
    // The game owns the object and the test keeps only a plain pointer. Each Start() replaces it,
    // so `Sent` begins empty again and older exchanges must not be used.
    settings.http = [this](MainQueue::Sender) { return std::unique_ptr<Http>(http = new HeldHttp); };
  }
  void Start() {
    begin();
    GameSettings::Instance().Read(
        "telemetry-log-server logs.test\ntelemetry-app-key KEY\ntelemetry-webhook http://team.test");
  }

  std::string Body(std::size_t index) const { return http->Sent.at(index)->request().body.value(); }
  std::string Member(std::size_t index, const char* key) const {
    // A missing member reads as "-", while one that is present but empty stays empty. The expected
    // lines rely on this difference.
    return parseJson(Body(index)).value().value(key, "-");
  }
  // Returns the given members of each post from `first` on, separated by bars.
  Lines Posts(std::initializer_list<const char*> keys, std::size_t first = 0) const {
    Lines lines;
    for (std::size_t i = first; i < http->Sent.size(); ++i) {
      std::string line;
      for (const char* key : keys) line += "|" + Member(i, key);
      lines.push_back(line.substr(1));
    }
    return lines;
  }
  Path CrashFile() { return app().folders().data / "exception.txt"; }

  HeldHttp* http = nullptr;
};

TEST_F(LogsTest, ARecordIsBuiltAtTheCallAndAcceptsAnyText) {
  // 1,500,900 microseconds are sent as 1500 milliseconds, so the rest is cut off.
  clock->time += std::chrono::microseconds(1'500'900);
  // Neither a name that the record uses itself nor an empty one is accepted: the level below is
  // still WARN.
  Skelda::AddCustomField("logLevel", "reserved");
  Skelda::AddCustomField("", "nameless");
  Skelda::SetUserID("123");
  Skelda::SendWarn("a \"b\"\\\n\xff");
  // Comes after the record was made and must not change it, so 123 is expected.
  Skelda::SetUserID("456");

  EXPECT_EQ(http->Sent.at(0)->request().url, "http://logs.test/v2/log");
  EXPECT_EQ(
      Body(0).substr(0, Body(0).find(R"(,"logSource")")),
      R"({"logVersion":"v2","body":"a \"b\"\\\n�","projectName":"KEY","projectVersion":")" +
          Member(0, "projectVersion") +
          R"(","Platform":"Linux","DeviceModel":"Phone","NetworkType":"Wi-Fi","sendTime":"1500","SymMethod":"none",)"
          R"("CrashStyle":"engine-cs","SdkVersion":"engine-sdk-2.2.5.1","logLevel":"WARN","UserID":"123")");
  EXPECT_EQ(Posts({"logSource", "Carrier", "logType"}), Lines{"skelda-log||-"});
  EXPECT_EQ(Member(0, "SessionID").size(), 36);

  network->up = false;
  // Without a network the record is dropped, not kept for later.
  Skelda::SendInfo("lost");
  EXPECT_EQ(http->Sent.size(), 1);
}

TEST_F(LogsTest, ACrashRecordStartsANewSessionEvenIfThePostFails) {
  Skelda::SetLogType("mine");
  Skelda::SendError("caught", std::out_of_range("far"));
  // The text holds logType twice. The custom value is found here, while parsing below yields
  // HANDLED.
  EXPECT_NE(Body(0).find(R"("logType":"mine")"), std::string::npos);
  // The new session starts only once the post is answered, and the frame lets the failure arrive.
  http->Sent[0]->finish({.state = HttpState::Failed});
  frames(1);
  Skelda::RemoveCustomField("logType");
  Skelda::SendDebug("later");

  EXPECT_EQ(
      Posts({"logLevel", "body", "logType", "DmpData"}),
      (Lines{"ERROR|caught|HANDLED|b3V0X29mX3JhbmdlOmZhcgo=", "INFO|Skelda Init-r|SESSION|-", "DEBUG|later|-|-"}));
  EXPECT_TRUE(Body(1).starts_with(R"({"logVersion":"v2", "body")"));
  EXPECT_NE(Member(0, "SessionID"), Member(1, "SessionID"));
  EXPECT_EQ(Member(1, "SessionID"), Member(2, "SessionID"));
}

TEST_F(LogsTest, EachErrorIsReportedOnceEvenAfterAStartWithoutNetwork) {
  network->up = false;
  EXPECT_EQ(Skelda::Initialize().ToString(), "isSuccessful=False, resultCode=101, resultString=Initialization failed");
  network->up = true;
  AllowLoggedError("");
  // Three rounds of the same errors must yield one record each, and the info message none.
  for (int i = 0; i < 3; ++i) {
    Log::info("chatter");
    Log::warning("odd");
    Log::error("wrong");
    runGuarded("hook", [] { throw std::runtime_error("broken"); });
  }
  std::thread([] { Log::error("beside"); }).join();
  frames(1);
  SkeldaManager::Instance().HandleLog("no stack", "", LogKind::Warning);
  SkeldaManager::Instance().HandleLog("false", "", LogKind::Assert);
  // Condition and stack are compared as one joined text, so "fal" with "se" repeats "false" with
  // an empty stack, although the kind differs.
  SkeldaManager::Instance().HandleLog("fal", "se", LogKind::Exception);

  EXPECT_EQ(Posts({"logLevel", "body", "logType"}),
            (Lines{"WARN|odd|CRASH", "ERROR|wrong|CRASH", "FATAL|hook: broken|CRASH", "ERROR|beside|CRASH",
                   "ASSERT|false|CRASH"}));
  EXPECT_EQ(Member(1, "DmpData"), "-");
  EXPECT_EQ(Member(4, "DmpData"), "ZmFsc2UK");
}

TEST_F(LogsTest, StoredCrashesAreSentOnceFromTheOffsetOn) {
  for (const char* condition : {"sent before", "second"}) SkeldaQueue::Instance().Enqueue("FATAL", condition, "a\nb");
  // Line breaks in the stack become <br>, which keeps each crash on one line of the file.
  EXPECT_TRUE(app()
                  .files()
                  .read(CrashFile())
                  ->ends_with(R"({"type":"FATAL","condition":"second","stacktrace":"a<br>b"})"
                              "\n"));
  app().files().append(CrashFile(), "[torn\n");
  // Marks the first stored crash as already sent, so sending goes on with the second.
  app().preferences().setInteger("SkeldaFileSeek", 1);

  EXPECT_TRUE(Skelda::Initialize().IsSuccessful);
  EXPECT_TRUE(Skelda::Initialize().IsSuccessful);
  // The torn line is sent with empty members instead of stopping the rest, and the second
  // Initialize() adds nothing.
  EXPECT_EQ(Posts({"logLevel", "body", "DmpData"}), (Lines{"INFO|Skelda Init|-", "FATAL|second|-", "||-"}));
  EXPECT_FALSE(app().files().exists(CrashFile()));
  Start();
  EXPECT_EQ(app().preferences().getInteger("SkeldaFileSeek"), 0);
}

TEST_F(LogsTest, AnExceptionThatEndsTheProgramIsSentByTheNextStart) {
  Skelda::Initialize();
  // An exception that leaves a thread ends the process. That happens in the child process of the
  // death test, so only what it wrote to disk reaches the test.
  EXPECT_DEATH(std::thread([] { throw std::range_error("the end"); }).join(), "the end");
  Start();
  Skelda::Initialize();
  EXPECT_EQ(Posts({"logLevel", "body"}, 1), Lines{"FATAL|std::range_error"});
}

TEST_F(LogsTest, ProbesRunInParallelAndOnlyForWebAddresses) {
  GameSettings::Instance().Read("telemetry-probe-host perf.test");
  Skelda::Initialize();
  EXPECT_EQ(http->Sent.at(1)->request().url, "http://perf.test/v2/perf/KEY/urls");
  http->Sent[1]->finish(
      {HttpState::Finished, 200,
       R"({"result": ["https://a/x", "ftp://b", "http://", 7, "file:///etc/?http://c", "http://d", "http://e"]})"});
  frames(1);
  ASSERT_EQ(http->Sent.size(), 5);
  // Both probes answered next report this as their latency, whether they succeed or fail.
  clock->time += std::chrono::milliseconds(42);
  http->Sent[2]->finish({HttpState::Finished, 404});
  http->Sent[4]->finish({.state = HttpState::Failed, .error = "refused"});
  // The probe that gets no answer is still waiting after these frames and is aborted within the
  // ten that follow.
  frames(95);
  EXPECT_FALSE(http->Sent[3]->aborted());
  frames(10);
  EXPECT_TRUE(http->Sent[3]->aborted());
  EXPECT_EQ(
      Posts({"logType", "Url", "Latency", "Status"}, 5),
      (Lines{"PERFORMANCE|https://a/x|42|404", "PERFORMANCE|http://e|42|refused", "PERFORMANCE|http://d|timeout|-"}));

  // A line with fewer than three parts gives -100, and one whose second part isn't a number gives
  // -101.
  for (const auto& [line, code] :
       {std::pair{"HTTP/1.1 404 Not Found", "404"}, {"HTTP/1.1 200", "-100"}, {"a 2x c", "-101"}})
    EXPECT_EQ(SkeldaManager::parseResponseCode(line), code);
}

TEST_F(LogsTest, TheLogFileContainsTheFirstFrameAtTheLogLevelOfDebug) {
  Object& root = world().create("Root");
  const Path file = root.add<FileLogger>().FilePathFull();
  ExpectLoggedError("bad");
  Debug::Log("hello", &root);
  // From here on only exceptions pass, so the error that follows must be missing from the file.
  Debug::SetLogLevel(Debug::LogLevel::Exception);
  Debug::LogError("too low");
  Debug::LogException(std::runtime_error("bad"));
  frames(1);
  Log::info("too late");

  const std::string text = app().files().read(file).value();
  EXPECT_TRUE(text.starts_with("logger Start, time: "));
  // The memory size is in megabytes: the 1 << 30 bytes from configure() become 1024.
  EXPECT_NE(text.find("\nLinux unknown 0 memorySize:1024 Graphics: unknown vendor: unknown memorySize: 0 unknown"
                      "Log：Root: hello\nException：std::runtime_error: bad\ntest_"),
            text.npos)
      << text;
  // The shared beginning covers both "too low" and "too late".
  EXPECT_EQ(text.find("too l"), text.npos);
}

TEST_F(LogsTest, TheMessengerReceivesNoNoiseAndNoRepeatedErrors) {
  using enum LogKind;
  // Only the last message counts for repeats, whatever its kind: A is posted again after B. The
  // refused connection is skipped without replacing A, while the warning C isn't posted but makes
  // the error C a repeat.
  for (const auto& [condition, kind] : {std::pair{"A", Error},
                                        {"A", Error},
                                        {"x Connection refused", Error},
                                        {"A", Error},
                                        {"B", Exception},
                                        {"A", Assert},
                                        {"C", Warning},
                                        {"C", Error}})
    MarrikReporter::Instance().HandleLog(condition, "stack", kind);
  const std::string rest = "** \nserver : \nip : \nmemberNo : -1\nnickName : \nStack Trace : stack";
  EXPECT_EQ(Posts({"text"}), (Lines{"**A" + rest, "**B" + rest, "**A" + rest}));
}

}  // namespace
}  // namespace talvora

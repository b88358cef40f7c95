/*
 * Fetches bundles from a puppet server on this machine and checks the result, the progress, the
 * errors and what stays in the cache. Send starts a request, the test decides what the server says
 * and when, and Finish runs frames until the download is done. Restart replaces the client but
 * keeps the data folder, so the next client meets what was cached.
 */
#include "engine/outside/download/BundleDownload.h"

#include <gmock/gmock.h>

#include <optional>
#include <thread>

#include "engine/content/Bundle.h"
#include "engine/files/Archive.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/PuppetServer.h"

namespace engine {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;

class BundleDownloadTest : public testing::Test {
 protected:
  BundleDownloadTest() {
    // Otherwise a proxy set in the environment would get the requests to the local server.
    setenv("no_proxy", "127.0.0.1", 1);
    Restart();
  }
  void Restart() {
    download = nullptr;
    client.emplace(ClientSettings{.contentFolder = data.Path(), .dataFolder = data.Path()});
  }

  static std::string Found(const std::string& body) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
  }
  static std::string BundleWithTag(const std::string& tag) {
    // The spaces make the body long enough to be sent in two pieces. Of 1100 bytes, say, 600 are
    // there once 500 are held back, a progress of 0.55.
    return Archive::Write({{"Soldier.json", {"{\"tag\": \"" + tag + "\"}" + std::string(1000, ' ')}}});
  }
  void Send(uint32_t version, const std::string& address = {}) {
    download = New<BundleDownload>(address.empty() ? server.address : address, version);
    download->Send();
    EXPECT_FALSE(download->IsDone()) << "never inside the request";
  }
  // Gives up after 20,000 rounds of at least a millisecond each, so after 20 seconds or more. The
  // ASSERT leaves only this method; its caller goes on.
  void RunUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 20'000 && !condition(); i++) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      client->Frame(0.02);
    }
    ASSERT_TRUE(condition());
  }
  // The soldier's tag, or the error.
  std::string Finish() {
    RunUntil([&] { return download->IsDone(); });
    return download->Result() ? download->Result()->Load<SceneObject>("soldier")->tag : download->Error();
  }
  // With hidden files.
  std::vector<std::filesystem::path> Cache() const {
    std::vector<std::filesystem::path> files;
    // Without a downloads folder the error lands here and the list stays empty, where the iterator
    // would otherwise throw.
    std::error_code missing;
    for (const auto& entry :
         std::filesystem::recursive_directory_iterator(data.Path() + "/downloads", missing)) {
      if (entry.is_regular_file()) files.push_back(entry);
    }
    return files;
  }

  TemporaryFolder data;
  PuppetServer server;
  std::optional<Client> client;
  Ref<BundleDownload> download;
};

TEST_F(BundleDownloadTest, FramesGoOnWhileItArrives) {
  const std::string answer = Found(BundleWithTag("first"));
  Send(1);
  EXPECT_THAT(server.Accept(), HasSubstr("GET /12/units "));
  client->Run(0.1);
  EXPECT_LT(download->Progress(), 0);
  server.Say(answer.substr(0, answer.size() - 500));
  RunUntil([&] { return download->Progress() > 0.5f; });
  EXPECT_LT(download->Progress(), 0.6f);
  EXPECT_THAT(Cache(), IsEmpty());
  server.Say(answer.substr(answer.size() - 500));
  EXPECT_EQ(Finish(), "first");
  EXPECT_EQ(download->Progress(), 1);
}

TEST_F(BundleDownloadTest, KeepsTheLastVersionOfAnAddress) {
  const auto fetch = [&](uint32_t version, const std::string& tag) {
    Restart();
    Send(version);
    server.Answer(Found(BundleWithTag(tag)));
    EXPECT_EQ(Finish(), tag);
    ASSERT_EQ(Cache().size(), 1u);
  };
  fetch(1, "first");
  fetch(2, "second");
  // The version stays the same, so only the damage can be the reason to fetch it again.
  std::filesystem::resize_file(Cache().at(0), 100);
  fetch(2, "after the damage");

  // With the server gone, only the cache can answer. It must not do so for the same version at
  // another address.
  server.Leave();
  Restart();
  Send(2);
  EXPECT_EQ(Finish(), "after the damage");
  Send(2, server.address + "2");
  Finish();
  EXPECT_TRUE(download->IsNetworkError());
}

TEST_F(BundleDownloadTest, TellsWhatWentWrongAndKeepsNothingOfIt) {
  const std::string bundle = BundleWithTag("lost");
  data.Write("local", bundle);
  const std::string local = "file://" + data.Path() + "/local";
  // The case without an answer comes last, since it makes the server leave for good. A body that
  // ends early is a network error if its length was announced; otherwise only the bundle itself
  // shows it, and neither flag is set.
  const struct {
    std::string answer;  // none: no server
    bool isNetworkError, isHttpError;
    const char* error;
  } cases[] = {
      {"HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n", false, true, "404"},
      {Found(bundle).substr(0, 500), true, false, "partial"},
      {"HTTP/1.1 200 OK\r\n\r\n" + bundle.substr(0, 500), false, false, "cut short"},
      {"HTTP/1.1 200 OK\r\nContent-Length: 99999999999\r\n\r\n", true, false, "size"},
      {Found("<html>Please sign in</html>"), false, false, "no bundle"},
      {"HTTP/1.1 302 Found\r\nLocation: " + local + "\r\nContent-Length: 0\r\n\r\n", true, false, "protocol"},
      {"", true, false, "connect"},
  };
  for (const auto& [answer, isNetworkError, isHttpError, error] : cases) {
    SCOPED_TRACE(error);
    if (answer.empty()) server.Leave();
    Send(1);
    if (!answer.empty()) server.Answer(answer);
    EXPECT_THAT(Finish(), HasSubstr(error));
    EXPECT_EQ(download->IsNetworkError(), isNetworkError);
    EXPECT_EQ(download->IsHttpError(), isHttpError);
  }
  Send(1, local);
  EXPECT_THAT(Finish(), HasSubstr("protocol"));
  EXPECT_THAT(Cache(), IsEmpty());
}

TEST_F(BundleDownloadTest, AClientEndsInTheMiddleOfOne) {
  Send(1);
  server.Accept();
  server.Say(Found(BundleWithTag("lost")).substr(0, 500));
  // Some of the body must have arrived, so that the client really ends in the middle of a
  // transfer.
  RunUntil([&] { return download->Progress() > 0; });
  Restart();
  EXPECT_THAT(Cache(), IsEmpty());
}

}  // namespace
}  // namespace engine

/*
 * Checks how web pictures are downloaded, decoded and kept, using a small HTTP server inside the
 * test. The server answers with a PNG whose width is the number in the requested path, so a test
 * recognises a picture by its width. Requests are counted and can be made to fail, which shows
 * when a picture comes from the network and when it was kept. The handlers run beside the test's
 * own thread, so the data they share with it is atomic or guarded by the mutex.
 */
#include <atomic>
#include <map>
#include <mutex>

#include "client/foundation/assets/LoadingImageManager.hpp"
#include "client/foundation/assets/WebPicture.hpp"
#include "client/foundation/assets/WebTextureCache.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/Listening.hpp"

namespace talvora {
namespace {

// The big-endian length counts its own two bytes but not the marker, so 9 bytes of content get the
// length 0, 11. Content over 65533 bytes would wrap it.
std::string segment(char mark, const std::string& content) {
  const std::size_t length = content.size() + 2;
  return std::string{'\xFF', mark, static_cast<char>(length >> 8), static_cast<char>(length)} + content;
}
std::string frameHeader(int width) {
  return segment('\xC0', {8, 0, 1, static_cast<char>(width >> 8), static_cast<char>(width), 1, 1, 0x11, 0});
}
// Returns a JPEG with one grey line. `ahead` is inserted before its tables.
std::string jpeg(int width, const std::string& ahead = "") {
  const std::string oneCode = '\1' + std::string(16, '\0');
  // Each block of 8 pixels takes two zero bits, one from each code table. A width of 4097 needs
  // 513 blocks, or 129 bytes, so 200 zero bytes are enough.
  return "\xFF\xD8" + ahead + segment('\xDB', '\0' + std::string(64, '\1')) + frameHeader(width) +
         segment('\xC4', '\0' + oneCode) + segment('\xC4', '\x10' + oneCode) + segment('\xDA', {1, 1, 0, 0, 63, 0}) +
         std::string(200, '\0') + "\xFF\xD9";
}

class WebPictureTest : public TestGame {
 protected:
  WebPictureTest() {
    server.Get("/list", [this](const httplib::Request&, httplib::Response& response) {
      const std::lock_guard lock(mutex);
      if (list.empty()) response.status = 500;
      response.set_content(list, "application/json");
    });
    server.Get("/(.+)/face.png", [this](const httplib::Request& request, httplib::Response& response) {
      // Counted before the failure check, so failed attempts are included.
      ++downloads;
      if (failures-- > 0) return void(response.status = 500);
      response.set_content(png(std::stoi(request.matches[1])), "image/png");
    });
  }

  // Returns a PNG with this width.
  std::string png(int width) {
    // Requests share one file, so saving it and reading it back must not interleave. The file
    // stays behind for a later check.
    const std::lock_guard lock(mutex);
    const Path file = folder.path / "picture.png";
    Picture(width, 1).savePng(file);
    return *Files().read(file);
  }
  std::string address(int width) const { return listening.address("/" + std::to_string(width) + "/face.png"); }

  std::mutex mutex;
  std::string list;
  std::atomic<int> downloads = 0, failures = 0;
  httplib::Server server;
  // Declared last, so it is destroyed before the server and the data that the handlers use.
  const Listening listening{server};
};

TEST_F(WebPictureTest, ProfilePicturesAreLoadedOnce) {
  app();
  WebTextureCache& cache = WebTextureCache::Instance();
  std::string heard;
  cache.OnUpdateMemberNoTexture2D.Add([&](std::int64_t member, const TexturePtr& texture) {
    heard += std::to_string(member) + (texture ? "+ " : "- ");
  });
  cache.LoadTexture(0, address(3));
  cache.LoadTexture(7, "");
  cache.LoadTexture(7, address(3));
  cache.LoadTexture(8, address(3));
  waitFor([&] { return heard.size() >= 6; });
  EXPECT_EQ(heard, "7+ 8+ ");
  EXPECT_EQ(downloads, 1);
  EXPECT_EQ(cache.GetTexture(7)->size().x, 3);
  // The picture is already held, so the callback runs within the call and no wait is needed.
  cache.LoadTexture(9, address(3));
  EXPECT_EQ(heard, "7+ 8+ 9+ ");

  // Four failed attempts bring the count from 1 to 5 before the member is told that there is no
  // texture.
  failures = 4;
  cache.LoadTexture(10, address(4));
  waitFor([&] { return heard.ends_with("10- "); });
  EXPECT_EQ(downloads, 5);
  // The file exists, left by png(), so its absence cannot be the reason for the refusal.
  cache.LoadTexture(11, "file://" + (folder.path / "picture.png").string());
  waitFor([&] { return heard.ends_with("11- "); });
}

TEST_F(WebPictureTest, RejectsInvalidAndOversizedPictures) {
  app();
  EXPECT_TRUE(WebPicture::Decode(png(4096)));
  EXPECT_FALSE(WebPicture::Decode(png(4097)));
  EXPECT_FALSE(WebPicture::Decode(png(5).substr(0, 30)));
  EXPECT_FALSE(WebPicture::Decode("\xFF\xD8\xFF\xC0"));
  EXPECT_FALSE(WebPicture::Decode("GIF89a"));
  EXPECT_FALSE(WebPicture::Decode(""));
}

TEST_F(WebPictureTest, AJpegWithADecoyHeaderIsRejected) {
  app();
  EXPECT_TRUE(WebPicture::Decode(jpeg(4096)));
  EXPECT_FALSE(WebPicture::Decode(jpeg(4097)));
  // A marker without a length. If the following bytes were read as its length, the next segment would contain a small
  // frame header, which the decoder ignores.
  const std::string decoy = "\xFF\xD0" + segment('\xE1', std::string(0xFFE1 - 4, '\0') + frameHeader(1));
  // Read as a length, FF E1 would skip 0xFFE1 bytes: the marker, the real length and the zeros.
  // That lands exactly on the header with width 1 and hides the real width of 4097.
  EXPECT_FALSE(WebPicture::Decode(jpeg(4097, decoy)));
}

TEST_F(WebPictureTest, LoadingImagesAreUpdatedFromTheList) {
  const auto item = [this](int key, int width, const std::string& query = "") {
    return R"({"key": )" + std::to_string(key) + R"(, "img_addr": ")" + address(width) + query + "\"}";
  };
  const auto publish = [&](const std::string& items) {
    const std::lock_guard lock(mutex);
    list = items.empty() ? "" : R"({"items": [)" + items + "]}";
  };
  auto& images = app().world().create("root").add<LoadingImageManager>();
  images.ListUrl = listening.address("/list");
  EXPECT_FALSE(images.GetTexture());
  // Updates the pictures, and returns the widths of those that can be shown.
  const auto shown = [&] {
    images.StartDownload();
    waitFor([&] { return images.IsComplete(); });
    std::map<int, int> widths;
    // Calls can return different pictures, so many are made. The map removes repeats and sorts the
    // widths.
    for (int i = 0; i < 100; ++i) {
      if (const TexturePtr texture = images.GetTexture()) widths[static_cast<int>(texture->size().x)] = 1;
    }
    std::string text;
    for (const auto& [width, seen] : widths) text += std::to_string(width) + " ";
    return text;
  };
  publish(item(1, 2) + "," + item(2, 3) + R"(, {"key": 3, "img_addr": ""}, {"key": 4})");
  EXPECT_EQ(shown(), "2 3 ");
  // An empty list makes the server answer 500, and the earlier pictures must survive that.
  publish("");
  EXPECT_EQ(shown(), "2 3 ");
  EXPECT_EQ(downloads, 2);
  // Only the address of key 1 is new, so one download is added and the file of width 2 disappears
  // from the folder.
  publish(item(1, 5) + "," + item(2, 3));
  EXPECT_EQ(shown(), "3 5 ");
  EXPECT_EQ(downloads, 3);
  EXPECT_EQ(app().files().list(app().folders().data / "loadingImages").size(), 2u);

  // Two pictures have the same key and file name, and the third has an address that is too long for a file name.
  publish(item(1, 5) + "," + item(1, 6) + "," + item(2, 7, "?signature=" + std::string(300, 'a')));
  EXPECT_EQ(shown(), "5 6 7 ");
  publish("");
  EXPECT_EQ(shown(), "5 6 7 ");
}

}  // namespace
}  // namespace talvora

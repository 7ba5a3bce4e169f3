#include <atomic>
#include <map>
#include <mutex>

#include "client/foundation/LoadingImageManager.hpp"
#include "client/foundation/WebPicture.hpp"
#include "client/foundation/WebTextureCache.hpp"
#include "tests/Listening.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

class WebPictureTest : public TestGame {
 protected:
  WebPictureTest() {
    server.Get("/list", [this](const httplib::Request&, httplib::Response& response) {
      const std::lock_guard lock(mutex);
      if (list.empty()) response.status = 500;
      response.set_content(list, "application/json");
    });
    server.Get("/(.+)/face.png", [this](const httplib::Request& request, httplib::Response& response) {
      ++downloads;
      if (failures-- > 0) return void(response.status = 500);
      response.set_content(png(std::stoi(request.matches[1])), "image/png");
    });
  }

  // So many pixels wide.
  std::string png(int width) {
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
  EXPECT_EQ(heard, "8+ 8+ ");
  EXPECT_EQ(downloads, 1);
  EXPECT_EQ(cache.GetTexture(7)->size().x, 3);
  cache.LoadTexture(9, address(3));
  EXPECT_EQ(heard, "8+ 8+ 9+ ");

  failures = 4;
  cache.LoadTexture(10, address(4));
  waitFor([&] { return heard.ends_with("10- "); });
  EXPECT_EQ(downloads, 5);
  cache.LoadTexture(11, "file://" + (folder.path / "picture.png").string());
  waitFor([&] { return heard.ends_with("11- "); });
}

TEST_F(WebPictureTest, RefusesWhatIsNoPictureOrFillsTheMemory) {
  app();
  EXPECT_TRUE(WebPicture::Decode(png(4096)));
  EXPECT_FALSE(WebPicture::Decode(png(4097)));
  EXPECT_FALSE(WebPicture::Decode(png(5).substr(0, 30)));
  EXPECT_FALSE(WebPicture::Decode("\xFF\xD8\xFF\xC0"));
  EXPECT_FALSE(WebPicture::Decode("GIF89a"));
  EXPECT_FALSE(WebPicture::Decode(""));
}

TEST_F(WebPictureTest, LoadingImagesFollowTheirList) {
  const auto item = [this](int key, int width) {
    return R"({"key": )" + std::to_string(key) + R"(, "img_addr": ")" + address(width) + "\"}";
  };
  const auto publish = [&](const std::string& items) {
    const std::lock_guard lock(mutex);
    list = items.empty() ? "" : R"({"items": [)" + items + "]}";
  };
  auto& images = app().world().create("root").add<LoadingImageManager>();
  images.ListUrl = listening.address("/list");
  EXPECT_FALSE(images.GetTexture());
  // The widths of all pictures that can be shown.
  const auto shown = [&] {
    images.StartDownload();
    waitFor([&] { return images.IsComplete(); });
    std::map<int, int> widths;
    for (int i = 0; i < 100; ++i) {
      if (const TexturePtr texture = images.GetTexture()) widths[static_cast<int>(texture->size().x)] = 1;
    }
    std::string text;
    for (const auto& [width, seen] : widths) text += std::to_string(width) + " ";
    return text;
  };
  publish(item(1, 2) + "," + item(2, 3) + R"(, {"key": 3, "img_addr": ""}, {"key": 4})");
  EXPECT_EQ(shown(), "2 3 ");
  publish("");
  EXPECT_EQ(shown(), "2 3 ");
  EXPECT_EQ(downloads, 2);
  publish(item(1, 5) + "," + item(2, 3));
  EXPECT_EQ(shown(), "3 5 ");
  EXPECT_EQ(downloads, 3);
  EXPECT_EQ(app().files().list(app().folders().data / "loadingImages").size(), 2u);
}

}  // namespace
}  // namespace talvora

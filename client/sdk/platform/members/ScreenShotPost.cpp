/*
 * Saves the screen as a PNG and only then calls the platform, which reads the file from the data
 * folder. If a step fails, the platform isn't called and the callback, if set, gets an image
 * encoding error.
 */
#include "client/sdk/platform/members/ScreenShotPost.hpp"

#include "engine/app/App.hpp"
#include "engine/visual/Picture.hpp"

namespace talvora::kivo {

void ScreenShotPost::operator()(bool doAuthentication, const std::string& message, ResultDelegate callback) const {
  App& app = App::current();
  const Picture screen = app.takePicture();
  // && stops at the first failure, so an empty picture creates neither folder nor file.
  const bool isWritten = !screen.empty() && app.files().createFolder(app.folders().data) &&
                         runGuarded("screenshot", [&] { screen.savePng(app.folders().data / File); });
  if (isWritten)
    PlatformCall(doAuthentication, message, std::move(callback));
  else if (callback)
    callback({KIVO_RESULT_CODE_IMAGE_ENCODING, "There is no picture of the screen"});
}

}  // namespace talvora::kivo

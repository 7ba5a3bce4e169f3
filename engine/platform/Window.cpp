/*
 * Wraps an SDL window and its OpenGL context. The constructor starts the video system, sets the
 * context's attributes and creates the window and then the context, an order that SDL requires.
 * After that, events() drains SDL's queue and translates it to WindowEvents. SDL measures from the
 * upper left in units that may be larger than a pixel, while callers get and pass pixels from the
 * lower left, so positions are converted in both directions. Impl keeps what must last between
 * calls: the swap interval, the caret and whether an input method is composing.
 */
#include "engine/platform/Window.hpp"

#define SDL_MAIN_HANDLED
#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

// The ranges need consecutive values both in SDL and in Key, so the letters, digits and function
// keys in Key must keep their order. For example, SDLK_c is 2 after SDLK_a and gives Key::A + 2 =
// Key::C. Left and right modifier keys become the same key, and the back button of Android counts
// as Escape.
Key keyOf(SDL_Keycode code) {
  if (code >= SDLK_a && code <= SDLK_z) return Key(int(Key::A) + code - SDLK_a);
  if (code >= SDLK_0 && code <= SDLK_9) return Key(int(Key::Digit0) + code - SDLK_0);
  if (code >= SDLK_F1 && code <= SDLK_F12) return Key(int(Key::F1) + code - SDLK_F1);
  switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return Key::Enter;
    case SDLK_BACKSPACE:
      return Key::Backspace;
    case SDLK_DELETE:
      return Key::Delete;
    case SDLK_TAB:
      return Key::Tab;
    case SDLK_SPACE:
      return Key::Space;
    case SDLK_LEFT:
      return Key::Left;
    case SDLK_RIGHT:
      return Key::Right;
    case SDLK_UP:
      return Key::Up;
    case SDLK_DOWN:
      return Key::Down;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
    case SDLK_PAGEUP:
      return Key::PageUp;
    case SDLK_PAGEDOWN:
      return Key::PageDown;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT:
      return Key::Shift;
    case SDLK_LCTRL:
    case SDLK_RCTRL:
      return Key::Control;
    case SDLK_LALT:
    case SDLK_RALT:
      return Key::Alt;
    default:
      return Key::Unknown;
  }
}

// SDL_GetError describes the latest failure, so call this right after the SDL function that it
// checks.
void throwUnless(bool fine, const char* what) {
  if (!fine) throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// Starts SDL's video system. Returns true if no window will be visible. Never unloads OpenGL, because drivers leak
// memory when unloaded.
bool startVideoAndCheckHidden(bool hidden) {
  const auto driver = [] {
    const char* name = SDL_GetCurrentVideoDriver();
    return std::string_view(name ? name : "");
  };
  // A failure is ignored here, because the offscreen driver below is the fallback.
  if (driver().empty() && !hidden) SDL_InitSubSystem(SDL_INIT_VIDEO);
  // The dummy driver can't provide OpenGL, so it is shut down, which makes the driver name empty
  // and leads to the fallback.
  if (driver() == "dummy") SDL_QuitSubSystem(SDL_INIT_VIDEO);
  if (driver().empty()) {
    // The override priority makes this win over a driver chosen by an environment variable.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    throwUnless(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "No video");
  }
  // Being static, this loads the library once per process, and later windows reuse the result.
  static const bool loaded = SDL_GL_LoadLibrary(nullptr) == 0;
  throwUnless(loaded, "No OpenGL");
  return hidden || driver() == "offscreen";
}

}  // namespace

struct Window::Impl {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  bool hidden = false;
  // Starts at 0, which setFrameRate never computes, so its first call always sets the swap
  // interval.
  int refreshes = 0;  // display refreshes per picture
  Rect caret;
  bool composing = false;

  // The constructor of Window can throw after creating only some of these, hence the checks. The
  // context goes first, because it belongs to the window.
  ~Impl() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
  }

  Vec2 size() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {width, height};
  }

  // Converts a position from SDL to pixels. SDL's y axis points down, and its unit can be larger than a pixel.
  Vec2 toPixel(float x, float y) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    // Adding 0.5 aims at the middle of SDL's unit. With a window of 800 x 600 units and 1600 x
    // 1200 pixels, the scale is 2, and the upper left position (0, 0) becomes (1, 1199).
    const Vec2 scale = size() / Vec2(width, height);
    return {(x + 0.5f) * scale.x, (float(height) - y - 0.5f) * scale.y};
  }

  // The way back from pixels to SDL's units, for rectangles. SDL wants the upper edge, so the
  // height is subtracted too: with 800 x 600 units and 1600 x 1200 pixels, a rectangle at (100,
  // 200) of size 20 x 40 becomes x = 50, y = 600 - 100 - 20 = 480, 10 wide and 20 high.
  SDL_Rect toPoints(Rect pixels) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const Vec2 scale = Vec2(width, height) / size(), from = pixels.min * scale, extent = pixels.size * scale;
    return {int(from.x), int(float(height) - from.y - extent.y), int(extent.x), int(extent.y)};
  }

  void translate(const SDL_Event& from, std::vector<WindowEvent>& to) const;
};

// Appends at most one event and ignores types that aren't listed. Call it only once per SDL event,
// because it frees the text that some events own.
void Window::Impl::translate(const SDL_Event& from, std::vector<WindowEvent>& to) const {
  using Kind = WindowEvent::Kind;
  const auto pointer = [&](Kind kind, int number, Vec2 position) {
    to.push_back({.kind = kind, .pointer = number, .position = position});
  };
  // Some systems report each touch again as a mouse event.
  const auto isTouch = [](Uint32 which) { return which == SDL_TOUCH_MOUSEID; };

  switch (from.type) {
    case SDL_QUIT:
      to.push_back({.kind = Kind::Quit});
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (from.button.button == SDL_BUTTON_RIGHT)
        pointer(from.type == SDL_MOUSEBUTTONDOWN ? Kind::RightDown : Kind::RightClick, 0,
                toPixel(from.button.x, from.button.y));
      if (from.button.button != SDL_BUTTON_LEFT || isTouch(from.button.which)) break;
      pointer(from.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp, 0,
              toPixel(from.button.x, from.button.y));
      break;
    case SDL_MOUSEMOTION:
      if (!isTouch(from.motion.which)) pointer(Kind::PointerMove, 0, toPixel(from.motion.x, from.motion.y));
      break;
    case SDL_MOUSEWHEEL: {
      int x = 0, y = 0;
      // Takes the position from SDL's current mouse state, so that the receiver can tell what is
      // under the pointer.
      SDL_GetMouseState(&x, &y);
      to.push_back(
          {.kind = Kind::Wheel, .position = toPixel(x, y), .wheel = {from.wheel.preciseX, from.wheel.preciseY}});
      break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION: {
      const Kind kind = from.type == SDL_FINGERDOWN ? Kind::PointerDown
                        : from.type == SDL_FINGERUP ? Kind::PointerUp
                                                    : Kind::PointerMove;
      const Vec2 screen = size();
      // SDL gives touch positions as fractions of the window from 0 to 1, so they are scaled by
      // the size in pixels directly. On 1000 x 2000 pixels, (0.25, 0.25) becomes (250, 1500). The
      // 1 added to the finger's number keeps finger 0 apart from the mouse, which is pointer 0.
      pointer(kind, int(from.tfinger.fingerId) + 1, {from.tfinger.x * screen.x, (1 - from.tfinger.y) * screen.y});
      break;
    }
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      // Keys that keyOf doesn't know are reported too, as Key::Unknown.
      to.push_back({.kind = from.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp,
                    .key = keyOf(from.key.keysym.sym),
                    .repeated = from.key.repeat != 0,
                    .control = (from.key.keysym.mod & KMOD_CTRL) != 0,
                    .shift = (from.key.keysym.mod & KMOD_SHIFT) != 0});
      break;
    case SDL_TEXTINPUT:
      to.push_back({.kind = Kind::Text, .text = from.text.text});
      break;
    case SDL_TEXTEDITING:
      to.push_back({.kind = Kind::Composing, .text = from.edit.text});
      break;
    // With the hint set in the constructor, SDL sends texts that are too long for the normal event
    // in this one. The receiver owns the memory and must free it after copying.
    case SDL_TEXTEDITING_EXT:
      to.push_back({.kind = Kind::Composing, .text = from.editExt.text});
      SDL_free(from.editExt.text);
      break;
    case SDL_APP_WILLENTERBACKGROUND:
      to.push_back({.kind = Kind::Paused});
      break;
    case SDL_APP_DIDENTERFOREGROUND:
      to.push_back({.kind = Kind::Resumed});
      break;
    case SDL_WINDOWEVENT:
      // Also sent when the program itself changes the size. The event carries no size, so read
      // size() afterwards.
      if (from.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) to.push_back({.kind = Kind::Resized});
      // Minimizing a window and sending an app to the background both give Paused. Repeats aren't
      // filtered, so receivers should accept two in a row.
      if (from.window.event == SDL_WINDOWEVENT_MINIMIZED) to.push_back({.kind = Kind::Paused});
      if (from.window.event == SDL_WINDOWEVENT_RESTORED) to.push_back({.kind = Kind::Resumed});
      break;
    default:
      break;
  }
}

Window::Window(const Options& options) {
  // Needed because SDL_MAIN_HANDLED leaves main() to the program. SDL may otherwise refuse to
  // start.
  SDL_SetMainReady();
  // Signals such as Ctrl-C immediately end a program that asked for a hidden window. In other programs, they become
  // Kind::Quit, so that the game can save first.
  if (options.hidden) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // or long texts from an input method arrive in 31-byte pieces
  const bool hidden = startVideoAndCheckHidden(options.hidden);
  // Created before the window, so that the destructor of Impl cleans up if a later step throws.
  impl_ = std::make_unique<Impl>();
  impl_->hidden = hidden;

  // Attributes need a running video system and only affect windows and contexts that are created
  // afterwards.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  // Without the high-DPI flag, a hidden window has one pixel per unit, so its size in pixels is
  // the size from the options.
  const Uint32 flags =
      SDL_WINDOW_OPENGL | (hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  impl_->window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                                   options.height, flags);
  throwUnless(impl_->window, "No window");
  impl_->context = SDL_GL_CreateContext(impl_->window);
  throwUnless(impl_->context, "No OpenGL 3.3");
  // SDL may start text input together with the video system. Stopping it means that text arrives
  // only after setTextInput asks for it.
  SDL_StopTextInput();
}

// Defined here because the unique_ptr needs the complete Impl to delete it.
Window::~Window() = default;

Vec2 Window::size() const { return impl_->size(); }
bool Window::hidden() const { return impl_->hidden; }

std::vector<WindowEvent> Window::events() {
  std::vector<WindowEvent> result;
  for (SDL_Event event; SDL_PollEvent(&event);) impl_->translate(event, result);
  // Moves text events before key events. The text of an input method arrives after the Enter that confirms it, which
  // would submit the field without the text.
  const auto isText = [](const WindowEvent& event) { return event.kind == WindowEvent::Kind::Text; };
  // Uses the state from before this batch, so a batch that ends the composition is still
  // reordered: Enter, Text becomes Text, Enter. The stable partition keeps the order within both
  // groups. Without a composition, the order of typing is kept.
  if (impl_->composing) std::stable_partition(result.begin(), result.end(), isText);
  // Must follow the reordering, which needs the old state. If there are several Composing events,
  // the last one decides.
  for (const WindowEvent& event : result) {
    if (event.kind == WindowEvent::Kind::Composing) impl_->composing = !event.text.empty();
  }
  return result;
}

// `pictures` must be above 0. At 144 Hz, asking for 60 gives 144 / 60 = 2.4, rounded to 2
// refreshes, and returns 2 / 144 s, which is 72 pictures per second.
double Window::setFrameRate(int pictures) {
  SDL_DisplayMode mode{};
  // The index is negative if SDL can't tell the display, and the first display is used then.
  SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(impl_->window)), &mode);
  // SDL reports a refresh rate of 0 if it is unknown.
  const double rate = mode.refresh_rate > 0 ? mode.refresh_rate : 60;
  // At least one refresh, because an interval of 0 would turn off waiting for the display.
  const int refreshes = std::max(1, int(std::lround(rate / pictures)));
  if (std::exchange(impl_->refreshes, refreshes) != refreshes && SDL_GL_SetSwapInterval(refreshes) != 0)
    SDL_GL_SetSwapInterval(1);  // some drivers can't skip refreshes
  return refreshes / rate;
}

void Window::show() { SDL_GL_SwapWindow(impl_->window); }

void Window::setTextInput(const std::optional<Rect>& caret) {
  // Skips a caret that hasn't moved, so calling this for every picture is cheap. The place is set
  // before text input starts, so that the input method knows it from the beginning.
  if (caret && !(*caret == impl_->caret)) {
    impl_->caret = *caret;
    const SDL_Rect place = impl_->toPoints(*caret);
    SDL_SetTextInputRect(&place);
  }
  if (caret.has_value() == (SDL_IsTextInputActive() == SDL_TRUE)) return;  // a restart would cancel unfinished text
  caret ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace talvora

/*
 * Reads and writes the system clipboard through SDL, after checking that SDL's video subsystem is
 * running.
 */
#include "engine/platform/Clipboard.hpp"

#include <SDL2/SDL.h>
#include <SDL2/SDL_clipboard.h>

#include <memory>

namespace talvora {

std::optional<std::string> clipboardText() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return std::nullopt;
  // SDL allocates the text, so SDL_free must release it.
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? std::optional<std::string>(text.get()) : std::nullopt;
}

bool setClipboardText(const std::string& text) {
  return SDL_WasInit(SDL_INIT_VIDEO) && SDL_SetClipboardText(text.c_str()) == 0;
}

}  // namespace talvora

#pragma once

#include "client/foundation/assets/AssetManager.hpp"
#include "engine/assets/TemplateReader.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"
#include "engine/visual/renderers/Particles.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {

class FxGame : public TestGame {
 protected:
  // Creates an object from a template's text. Every mesh is a quad, and "@NAME" refers to an entry of `texts`.
  Object& make(const std::string& source) {
    const auto find = [&](std::type_index type, const std::string& path) -> Asset {
      if (type == typeid(Mesh)) return std::make_shared<Mesh>(Mesh::quad());
      return std::make_shared<TextAsset>(TextAsset{texts.at(path)});
    };
    TemplateReader reader(world(), find, [](const OutlineError& error) { ADD_FAILURE() << error.what(); });
    return reader.readTemplate(Outline::parse(source))->instantiate();
  }

  std::map<std::string, std::string> texts;
};

}  // namespace talvora

#pragma once

#include <cstdint>
#include <unordered_map>

#include "engine/visual/Mesh.hpp"
#include "engine/visual/Texture.hpp"
#include "engine/visual/gl/GlObject.hpp"

namespace talvora {

// Converts an offset in a bound buffer to the pointer that OpenGL's functions expect.
inline const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

// Uploads textures and meshes, and frees them when they haven't been used for FramesKept frames.
class GlResources {
 public:
  GlResources();

  // Returns the texture's OpenGL name, or that of a white texture for null. Uploads new and changed textures.
  unsigned texture(const Texture* texture);

  struct MeshBuffers {
    const GlVertexArray array;
    const GlBuffer vertices, indices;
    // A group of neighbouring triangles. Groups off the screen aren't drawn, which saves time for landscapes.
    struct Piece {
      std::size_t start;  // position in the index buffer
      int count;
      Bounds bounds;
    };
    std::vector<std::vector<Piece>> parts;  // in the order of Mesh::parts
  };
  const MeshBuffers& mesh(const Mesh& mesh);

  static constexpr int FramesKept = 600;  // after the last use
  void endFrame();

 private:
  struct TextureEntry {
    const GlTexture name;
    std::size_t patches = 0;  // how many of the texture's patches have been uploaded
    int lastUse = 0;
  };
  struct MeshEntry {
    MeshBuffers buffers;
    unsigned version = 0;
    int lastUse = 0;
  };
  static void upload(const Texture& texture);
  static void uploadPatch(const Picture& picture, const Texture::Patch& patch);
  static void upload(const Mesh& mesh, MeshBuffers& buffers);

  std::unordered_map<std::uint64_t, TextureEntry> textures_;
  std::unordered_map<std::uint64_t, MeshEntry> meshes_;
  const GlTexture white_;
  int frame_ = 0;
};

}  // namespace talvora

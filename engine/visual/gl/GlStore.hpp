#pragma once

#include <cstdint>
#include <unordered_map>

#include "engine/visual/Mesh.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// A place in the bound buffer, in the form of a pointer, as OpenGL wants it.
inline const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

// What the graphics card holds of the textures and meshes that frames have named.
class GlStore {
 public:
  GlStore();
  ~GlStore();
  GlStore(const GlStore&) = delete;
  GlStore& operator=(const GlStore&) = delete;

  // Uploads what is new or changed. No texture: a white one.
  unsigned texture(const Texture* texture);

  struct MeshBuffers {
    unsigned array = 0, vertices = 0, indices = 0;
    // Triangles that lie close together, so that a landscape needn't be drawn as a whole.
    struct Piece {
      std::size_t start;  // among the indices
      int count;
      Bounds bounds;
    };
    std::vector<std::vector<Piece>> parts;  // one after the other
  };
  const MeshBuffers& mesh(const Mesh& mesh);

  // Frees what hasn't been asked for in so many frames.
  static constexpr int FramesKept = 600;
  void endFrame();

 private:
  struct TextureEntry {
    unsigned name = 0;
    std::size_t patches = 0;  // that have come through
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
  static void release(const MeshEntry& entry);

  std::unordered_map<std::uint64_t, TextureEntry> textures_;
  std::unordered_map<std::uint64_t, MeshEntry> meshes_;
  unsigned white_ = 0;
  int frame_ = 0;
};

}  // namespace talvora

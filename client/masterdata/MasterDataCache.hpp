#pragma once

#include <memory>
#include <string>

#include "engine/platform/Files.hpp"

namespace talvora {

namespace XDR {
class IMessage;
struct MessageType;
}  // namespace XDR

// Caches the last download of each table and map layout in an encrypted file. The user may delete the folder.
class MasterDataCache {
 public:
  // `files` must outlive the cache.
  MasterDataCache(Files& files, Path folder) : files_(&files), folder_(std::move(folder)) {}

  // `name` is the table's name, or the name of the map's scene. Write errors are ignored, since missing files are
  // downloaded again at the next start.
  void SaveMessageToFile(const XDR::IMessage& response, const std::string& name) const;
  // Returns null if the file is missing or damaged, or if it was saved under another name or contains another type.
  std::unique_ptr<XDR::IMessage> LoadMessageFromFile(const XDR::MessageType& type, const std::string& name) const;

 private:
  Files* files_;
  Path folder_;
};

}  // namespace talvora

#pragma once

#include <memory>
#include <string>

#include "engine/platform/Files.hpp"

namespace talvora {

namespace XDR {
class IMessage;
struct MessageType;
}  // namespace XDR

// The last download of each table and layout: one encrypted file each, in a folder that the user may empty.
class MasterDataCache {
 public:
  // `files` must outlive the cache.
  MasterDataCache(Files& files, Path folder) : files_(&files), folder_(std::move(folder)) {}

  // `name` is the table's name, or the scene of the map. A file that can't be written is only missing at the next
  // start.
  void SaveMessageToFile(const XDR::IMessage& response, const std::string& name) const;
  // Null if there is no usable file: damaged ones and those of another name or type count as missing.
  std::unique_ptr<XDR::IMessage> LoadMessageFromFile(const XDR::MessageType& type, const std::string& name) const;

 private:
  Files* files_;
  Path folder_;
};

}  // namespace talvora

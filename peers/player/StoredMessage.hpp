#pragma once

#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "peers/server/States.hpp"

namespace talvora {

// A stored state that consists of one message or record of the protocol:
//
//   struct Stand final : StoredMessage<GetStandInfoResponse> {
//     static constexpr const char* Name = "stand";
//   };
template <class Message>
struct StoredMessage : StoredState {
  Message Data;

  Bytes Save() const override {
    XDR::Writer writer;
    Data.SaveFields(writer);
    return CopyBytes(writer);
  }
  void Load(std::span<const std::uint8_t> bytes) override {
    XDR::Reader reader(bytes);
    Data.LoadFields(reader);
  }
};

}  // namespace talvora

/*
 * Implements the operations that all messages share, by passing each message to the layout of its
 * class. Save and Load handle the identifier and leave the rest to SaveFields and LoadFields,
 * while cloning and comparing use the encoded fields alone.
 */
#include "client/protocol/Message.hpp"

#include <algorithm>

#include "client/protocol/Layout.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::XDR {

std::int32_t IMessage::GetID() const { return GetMessageType().ID; }
std::string_view IMessage::GetName() const { return GetMessageType().Name; }

std::size_t IMessage::GetLength() const { return sizeof(std::int32_t) + GetFieldsLength(); }
std::size_t IMessage::GetFieldsLength() const { return GetMessageType().GetLayout().Measure(*this); }

void IMessage::Save(Writer& writer) const {
  writer.Write(GetID());
  SaveFields(writer);
}
void IMessage::SaveFields(Writer& writer) const { GetMessageType().GetLayout().Save(*this, writer); }

void IMessage::Load(Reader& reader) {
  if (reader.Read<std::int32_t>() != GetID()) {
    throw XDRException(std::string(GetMessageType().ClassName) + ".Load() - Invalid message identifier");
  }
  LoadFields(reader);
}
void IMessage::LoadFields(Reader& reader) { GetMessageType().GetLayout().Load(*this, reader); }

// Copies through the encoded bytes, so members that aren't listed as fields keep their initial
// values in the clone.
std::unique_ptr<IMessage> IMessage::Clone() const {
  Writer writer;
  SaveFields(writer);
  Reader reader(writer.Bytes());
  auto clone = GetMessageType().Create();
  clone->LoadFields(reader);
  return clone;
}

bool operator==(const IMessage& left, const IMessage& right) {
  // Without this check, messages of two classes whose fields encode to the same bytes would be
  // equal.
  if (&left.GetMessageType() != &right.GetMessageType()) return false;
  Writer leftBytes;
  Writer rightBytes;
  left.SaveFields(leftBytes);
  right.SaveFields(rightBytes);
  return std::ranges::equal(leftBytes.Bytes(), rightBytes.Bytes());
}

}  // namespace talvora::XDR

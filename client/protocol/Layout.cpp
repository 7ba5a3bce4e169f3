/*
 * Turns the field list of a message class into a flat list of steps, then runs those steps to
 * measure, write or read a message through byte offsets. Nested records add their steps to the
 * same list, while lists and maps get a separate layout for one entry. Saving measures first,
 * which also encodes the custom fields, and then fills a buffer of that exact size. Loading
 * reserves the minimum size up front, and more as counts and custom fields turn up.
 */
#include "client/protocol/Layout.hpp"

#include <algorithm>
#include <cstring>
#include <string>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::XDR {

namespace {

template <class T>
std::uint8_t* PutNumbers(std::uint8_t* out, const char* field, std::size_t count) {
  for (; count > 0; --count, field += sizeof(T)) {
    T bits;
    std::memcpy(&bits, field, sizeof(T));
    out = WriteNumber(out, bits);
  }
  return out;
}

// Advances the caller's pointer. Doesn't check the input's length, so the bytes must have been
// reserved before.
template <class T>
void GetNumbers(const std::uint8_t*& in, char* field, std::size_t count) {
  for (; count > 0; --count, field += sizeof(T), in += sizeof(T)) {
    const T bits = ReadNumber<T>(in);
    std::memcpy(field, &bits, sizeof(T));
  }
}

// Writes the string's length and characters. Most strings have up to 16 bytes. Copying those in pieces of fixed size is
// faster than a single memcpy.
std::uint8_t* PutText(std::uint8_t* out, const std::string& text) {
  const std::size_t size = text.size();
  const char* const from = text.data();
  out = WriteNumber(out, static_cast<std::int32_t>(size));
  if (size > 16) {
    std::memcpy(out, from, size);
  } else if (size >= 8) {
    // The two copies overlap if the size is below 16. With 11 bytes, the first covers 0 to 7 and
    // the second 3 to 10.
    std::memcpy(out, from, 8);
    std::memcpy(out + size - 8, from + size - 8, 8);
  } else if (size >= 4) {
    std::memcpy(out, from, 4);
    std::memcpy(out + size - 4, from + size - 4, 4);
  } else if (size > 0) {
    // Covers sizes 1 to 3 without a loop: the indexes are 0, 0, 0 for one byte, 0, 1, 1 for two
    // and 0, 1, 2 for three.
    out[0] = from[0];
    out[size / 2] = from[size / 2];
    out[size - 1] = from[size - 1];
  }
  return out + size;
}

}  // namespace

Layout::Layout(const MessageType& type) { AddFields(type, 0); }

// Measures offsets on a temporary object, since a field has the same distance from the start in
// all objects of a class. For a nested record, `offset` is the record's position in the outer
// object.
void Layout::AddFields(const MessageType& type, std::size_t offset) {
  const std::unique_ptr<IMessage> sample = type.Create();
  for (const FieldSlot& slot : GetFieldSlots(*sample)) {
    Add(*slot.Type, offset + (static_cast<char*>(slot.Address) - reinterpret_cast<char*>(sample.get())));
  }
}

void Layout::Add(const FieldType& type, std::size_t offset) {
  switch (type.Kind) {
    case FieldKind::Bool:
      return AddNumber(Action::Bools, 1, offset);
    case FieldKind::Int8:
    case FieldKind::UInt8:
      return AddNumber(Action::Bytes, 1, offset);
    case FieldKind::Int16:
    case FieldKind::UInt16:
      return AddNumber(Action::Numbers16, 2, offset);
    case FieldKind::Int32:
    case FieldKind::Float:
      return AddNumber32(offset);
    case FieldKind::Int64:
    case FieldKind::Double:
      return AddNumber(Action::Numbers64, 8, offset);
    case FieldKind::Record:
      return AddFields(*type.Record, offset);
    case FieldKind::String:
      AddStep(Action::Text, sizeof(std::int32_t), offset);
      fixed_ = false;
      return;
    case FieldKind::List:
    case FieldKind::Map: {
      // Offsets in this layout count from the start of an entry. A map's key is written first and
      // lies at offset 0.
      Layout entry;
      if (type.Key) entry.Add(*type.Key, 0);
      entry.Add(*type.Element, type.ElementOffset);
      Step& step = AddStep(Action::Entries, sizeof(std::int32_t), offset);
      step.type = &type;
      step.entries.push_back(std::move(entry));
      fixed_ = false;
      return;
    }
    case FieldKind::Script:
      AddStep(Action::Custom, type.MinSize, offset).type = &type;
      fixed_ = false;
      return;
  }
}

// Extends the run of the last step if the run ends where this number starts. A step with an action
// can't take more, because its run is written before its action. An int32 at 8 and a float at 12
// form one run of length 2; a string at 16 then becomes that step's action.
void Layout::AddNumber32(std::size_t offset) {
  minSize_ += 4;
  const Step* last = steps_.empty() ? nullptr : &steps_.back();
  if (!last || last->action != Action::None || last->runOffset + 4 * last->runLength != offset) {
    steps_.push_back({.runOffset = static_cast<std::uint32_t>(offset)});
  }
  ++steps_.back().runLength;
}

void Layout::AddNumber(Action action, std::size_t size, std::size_t offset) {
  const Step* last = steps_.empty() ? nullptr : &steps_.back();
  // Two 16-bit numbers at 24 and 26 share one step with length 2. Padding between them would start
  // a new step.
  if (last && last->action == action && last->offset + size * last->length == offset) {
    minSize_ += size;
    ++steps_.back().length;
  } else {
    AddStep(action, size, offset).length = 1;
  }
}

Layout::Step& Layout::AddStep(Action action, std::size_t minSize, std::size_t offset) {
  minSize_ += minSize;
  // A last step that has only a run is completed with this action instead of starting another.
  if (steps_.empty() || steps_.back().action != Action::None) steps_.emplace_back();
  steps_.back().action = action;
  steps_.back().offset = offset;
  return steps_.back();
}

std::size_t Layout::Measure(const IMessage& message) const {
  CustomBytes custom;
  return minSize_ + MeasureExtra(reinterpret_cast<const char*>(&message), custom);
}

// Returns the bytes beyond minSize_, which already contains the four-byte length of each text,
// list and map among the steps. Visits custom fields in the same order as Put, which matches their
// bytes by position alone.
std::size_t Layout::MeasureExtra(const char* object, CustomBytes& custom) const {
  std::size_t extra = 0;
  for (const Step& step : steps_) {
    const char* const field = object + step.offset;
    if (step.action == Action::Text) {
      extra += reinterpret_cast<const std::string*>(field)->size();
    } else if (step.action == Action::Entries) {
      const Layout& layout = step.entries.front();
      auto [entry, count] = step.type->GetEntries(const_cast<char*>(field));
      extra += count * layout.minSize_;
      // Entries of fixed size hold no custom fields, so skipping them leaves no piece out.
      if (layout.fixed_) continue;
      for (; count > 0; --count, entry += step.type->EntrySize) extra += layout.MeasureExtra(entry, custom);
    } else if (step.action == Action::Custom) {
      Writer writer;
      step.type->Save(field, writer);
      custom.pieces.emplace_back(writer.Bytes().begin(), writer.Bytes().end());
      // MinSize is already part of minSize_, so only the surplus counts: 10 saved bytes with a
      // MinSize of 4 add 6.
      extra += custom.pieces.back().size() - step.type->MinSize;
    }
  }
  return extra;
}

void Layout::Save(const IMessage& message, Writer& writer) const {
  const char* const object = reinterpret_cast<const char*>(&message);
  CustomBytes custom;
  const std::size_t length = minSize_ + MeasureExtra(object, custom);
  Put(object, writer.Extend(length), custom);
}

std::uint8_t* Layout::Put(const char* object, std::uint8_t* out, CustomBytes& custom) const {
  for (const Step& step : steps_) {
    out = PutNumbers<std::uint32_t>(out, object + step.runOffset, step.runLength);
    const char* const field = object + step.offset;
    if (step.action == Action::Text) {
      out = PutText(out, *reinterpret_cast<const std::string*>(field));
      continue;
    }
    switch (step.action) {
      case Action::None:
      case Action::Text:
        break;
      case Action::Bytes:
      case Action::Bools:
        out = PutNumbers<std::uint8_t>(out, field, step.length);
        break;
      case Action::Numbers16:
        out = PutNumbers<std::uint16_t>(out, field, step.length);
        break;
      case Action::Numbers64:
        out = PutNumbers<std::uint64_t>(out, field, step.length);
        break;
      case Action::Entries: {
        auto [entry, count] = step.type->GetEntries(const_cast<char*>(field));
        out = WriteNumber(out, static_cast<std::int32_t>(count));
        for (; count > 0; --count, entry += step.type->EntrySize) out = step.entries.front().Put(entry, out, custom);
        break;
      }
      case Action::Custom:
        out = std::ranges::copy(custom.pieces[custom.next++], out).out;
        break;
    }
  }
  return out;
}

void Layout::Load(IMessage& message, Reader& reader) const {
  const auto rest = reader.Rest();
  Input in{rest.data(), rest.size()};
  // Must come before Get, which reads the numbers and lengths of the message unchecked.
  in.Reserve(minSize_);
  Get(reinterpret_cast<char*>(&message), in);
  reader.ReadBytes(in.at - rest.data());
}

void Layout::Input::Reserve(std::size_t bytes) {
  if (bytes > spare) throw XDRException("The input ends early");
  spare -= bytes;
}

std::size_t Layout::Input::ReserveEntries(std::size_t minSize) {
  const auto count = ReadNumber<std::int32_t>(at);
  at += sizeof count;
  // A negative count reads as empty.
  if (count < 1) return 0;
  // Dividing avoids an overflow in count * minSize. With 39 spare bytes and a minSize of 8, at
  // most 4 entries are accepted, and a larger count throws before memory is allocated.
  if (static_cast<std::size_t>(count) > spare / minSize)
    throw XDRException("The input is too short for the number of elements");
  spare -= count * minSize;
  return count;
}

void Layout::Get(char* object, Input& in) const {
  for (const Step& step : steps_) {
    GetNumbers<std::uint32_t>(in.at, object + step.runOffset, step.runLength);
    char* const field = object + step.offset;
    switch (step.action) {
      case Action::None:
        break;
      case Action::Text: {
        const std::size_t size = in.ReserveEntries(1);
        reinterpret_cast<std::string*>(field)->assign(reinterpret_cast<const char*>(in.at), size);
        in.at += size;
        break;
      }
      case Action::Bytes:
        GetNumbers<std::uint8_t>(in.at, field, step.length);
        break;
      case Action::Bools:
        // A bool must hold 0 or 1 in memory, so any nonzero byte is turned into true instead of
        // being copied.
        for (std::size_t i = 0; i < step.length; ++i) field[i] = *in.at++ != 0;
        break;
      case Action::Numbers16:
        GetNumbers<std::uint16_t>(in.at, field, step.length);
        break;
      case Action::Numbers64:
        GetNumbers<std::uint64_t>(in.at, field, step.length);
        break;
      case Action::Entries:
        GetEntries(step, field, in);
        break;
      case Action::Custom:
        GetCustom(step, field, in);
        break;
    }
  }
}

void Layout::GetEntries(const Step& step, char* field, Input& in) {
  const FieldType& type = *step.type;
  const Layout& layout = step.entries.front();
  const std::size_t count = in.ReserveEntries(layout.minSize_);
  type.Resize(field, 0);  // clears the old entries, so that all new ones start out empty
  type.Resize(field, count);
  char* entry = type.GetEntries(field).First;
  for (std::size_t i = 0; i < count; ++i, entry += type.EntrySize) layout.Get(entry, in);
  if (type.ResolveRepeatedKeys) type.ResolveRepeatedKeys(field);
}

void Layout::GetCustom(const Step& step, char* field, Input& in) {
  const std::size_t minSize = step.type->MinSize;
  // The field's minimum was reserved earlier and is no longer in `spare`, so it is added back.
  // Bytes reserved for later fields aren't part of the span.
  Reader reader(std::span(in.at, in.spare + minSize));
  step.type->Load(field, reader);
  const std::uint8_t* const end = reader.Rest().data();
  // If Load used fewer than minSize bytes, the difference wraps to a huge number and Reserve
  // throws.
  in.Reserve(end - in.at - minSize);
  in.at = end;
}

}  // namespace talvora::XDR

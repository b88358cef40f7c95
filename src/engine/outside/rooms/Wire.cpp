/*
 * Turns values into the bytes of a message and back. A writer appends to one string and a reader
 * cuts from the front of a view, so the reads must come in the order of the writes. Payload values
 * start with a kind byte, by which Read picks how to go on. Write and WriteMap call each other for
 * nested maps, as do Read and ReadMap, and both sides share the limits on count, depth and finite
 * numbers. A breach throws a WireError, and a writer then keeps what it had already appended.
 */
#include "engine/outside/rooms/Wire.h"

#include <bit>
#include <cmath>

#include "engine/outside/rooms/Protocol.h"

namespace engine {

namespace {

static_assert(std::endian::native == std::endian::little, "numbers are copied as they stand in memory");

// These numbers are themselves sent. A new kind belongs at the end, since one in the middle would
// shift the later ones and both sides would have to change together.
enum WireKind : uint8_t {
  wireNone,
  wireBool,
  wireByte,
  wireInt,
  wireLong,
  wireFloat,
  wireText,
  wireTexts,
  wireInts,
  wireVector,
  wireRotation,
  wireMap
};

// Copies each float out, because the bytes may not be aligned for one. A tail shorter than a float
// is passed over.
void RequireFinite(std::string_view floats) {
  for (size_t at = 0; at + sizeof(float) <= floats.size(); at += sizeof(float)) {
    float number;
    std::memcpy(&number, floats.data() + at, sizeof number);
    if (!std::isfinite(number)) throw WireError("a number is not finite");
  }
}

size_t RequireFew(size_t count) {
  if (count > protocol::mostValues) throw WireError("too many values");
  return count;
}

void RequireShallow(int32_t depth) {
  if (depth > protocol::deepestMap) throw WireError("maps are nested too deep");
}

}  // namespace

// The limit is tested on the full size, before the cast, which would turn 65537 into 1.
WireWriter& WireWriter::Count(size_t count) { return Plain(static_cast<uint16_t>(RequireFew(count))); }

WireWriter& WireWriter::Text(std::string_view text) {
  // The length in front has 16 bits and counts bytes, not characters.
  if (text.size() > UINT16_MAX) throw WireError("a text is too long");
  return Plain(static_cast<uint16_t>(text.size())).Raw(text);
}

WireWriter& WireWriter::Texts(const std::vector<std::string>& texts) {
  Count(texts.size());
  for (const std::string& text : texts) Text(text);
  return *this;
}

WireWriter& WireWriter::Values(const Params& values) {
  Count(values.size());
  for (const Value& value : values) Write(value, 0);
  return *this;
}

WireWriter& WireWriter::Properties(const Dictionary& properties) {
  WriteMap(properties, 0);
  return *this;
}

WireWriter& WireWriter::Raw(std::string_view bytes) {
  bytes_ += bytes;
  return *this;
}

void WireWriter::CheckLast(size_t size) const {
  // Looks at what has just been appended. The view spares a copy of the whole string.
  RequireFinite(std::string_view(bytes_).substr(bytes_.size() - size));
}

void WireWriter::Write(const Value& value, int32_t depth) {
  const ValueForm form = value.Form();
  if (value.IsNone()) {
    Byte(wireNone);
  } else if (form == ValueForm::Bool) {
    Byte(wireBool).Flag(value.Get<bool>());
  } else if (form == ValueForm::Byte) {
    Byte(wireByte).Byte(value.Get<uint8_t>());
  } else if (form == ValueForm::Int || form == ValueForm::Enum) {
    Byte(wireInt).Int(static_cast<int32_t>(*value.Integer()));
  } else if (form == ValueForm::Long) {
    Byte(wireLong).Plain(value.Get<int64_t>());
  } else if (form == ValueForm::Float) {
    Byte(wireFloat).Floats(value.Get<float>());
  } else if (form == ValueForm::Text) {
    Byte(wireText).Text(value.Get<std::string>());
  } else if (form == ValueForm::Vector3) {
    Byte(wireVector).Vector(value.Get<Vector3>());
  } else if (form == ValueForm::Quaternion) {
    Byte(wireRotation).Rotation(value.Get<Quaternion>());
  } else if (value.Counts<std::vector<std::string>>()) {
    Byte(wireTexts).Texts(value.Get<std::vector<std::string>>());
  } else if (value.Counts<std::vector<int32_t>>()) {
    const auto numbers = value.Get<std::vector<int32_t>>();
    Byte(wireInts).Count(numbers.size());
    for (int32_t number : numbers) Int(number);
  } else if (auto* map = As<Dictionary>(value.Get<Object>())) {
    // The depth grows here only: a map among Values is written at depth 1 and a map inside it at
    // 2, while Properties starts its own map at 0.
    Byte(wireMap).WriteMap(*map, depth + 1);
  } else {
    throw WireError("a " + value.TypeName() + " doesn't travel");
  }
}

void WireWriter::WriteMap(const Dictionary& map, int32_t depth) {
  RequireShallow(depth);
  Count(map.Count());
  // A key is always a text, so it goes without a kind byte.
  for (auto [key, value] : map) Text(key).Write(value, depth);
}

size_t WireReader::Count() { return RequireFew(Plain<uint16_t>()); }

std::vector<std::string> WireReader::Texts() {
  // Count has already limited the number, so a bad message can't ask for a huge list here.
  std::vector<std::string> texts(Count());
  for (std::string& text : texts) text = Text();
  return texts;
}

Params WireReader::Values() {
  Params values;
  for (size_t left = Count(); left > 0; left--) values.Add(Read(0, true));
  return values;
}

void WireReader::SkipValues() {
  // Walks through the values with the same checks as Values, but creates no Dictionary.
  for (size_t left = Count(); left > 0; left--) Read(0, false);
}

std::string_view WireReader::RawProperty() {
  const std::string_view before = rest_;
  Read(0, false);
  // What Read has consumed is the difference in length: if 20 bytes were left and an int took 5,
  // its kind included, the first 5 are returned. They are a view into the message, which must
  // outlive it.
  return before.substr(0, before.size() - rest_.size());
}

void WireReader::End() const {
  if (!rest_.empty()) throw WireError("a message goes on after its end");
}

std::string_view WireReader::Take(size_t size) {
  // Must come before the cut, as remove_prefix is undefined beyond the end.
  if (size > rest_.size()) throw WireError("a message ends too early");
  const std::string_view taken = rest_.substr(0, size);
  rest_.remove_prefix(size);
  return taken;
}

// If fewer bytes are left, substr gives just those, and Take then reports the early end.
void WireReader::CheckNext(size_t size) const { RequireFinite(rest_.substr(0, size)); }

Value WireReader::Read(int32_t depth, bool makes) {
  switch (Byte()) {
    case wireNone:
      return {};
    case wireBool:
      return Flag();
    case wireByte:
      return Byte();
    case wireInt:
      return Int();
    case wireLong:
      return Plain<int64_t>();
    case wireFloat:
      return Floats<float>();
    case wireText:
      return Text();
    case wireTexts:
      return Texts();
    case wireInts: {
      std::vector<int32_t> numbers(Count());
      for (int32_t& number : numbers) number = Int();
      return numbers;
    }
    case wireVector:
      return Vector();
    case wireRotation:
      return Rotation();
    case wireMap:
      return ReadMap(depth + 1, makes);
  }
  // Without a known kind the length of the value is unknown too, so nothing after it could be
  // read.
  throw WireError("a value is of no known kind");
}

Dictionary* WireReader::ReadMap(int32_t depth, bool makes) {
  // Tested before anything is read, so that a message can't drive the recursion deeper than the
  // limit.
  RequireShallow(depth);
  Dictionary* map = makes ? New<Dictionary>() : nullptr;
  for (size_t left = Count(); left > 0; left--) {
    // Key and value are read in separate statements, because the order in which arguments of one
    // call are evaluated isn't fixed.
    const std::string_view key = Text();
    Value value = Read(depth, makes);
    if (map) map->Set(key, std::move(value));
  }
  return map;
}

}  // namespace engine

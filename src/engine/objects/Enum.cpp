/*
 * Turns the text of an enumeration's list into lookup tables once, at construction, and answers
 * questions from them without changing them. The constructor reads the list into entries_ first,
 * because the copy sorted by value and the hash table of names are both built from it. Values are
 * then found by binary search in the copy and names by probing slots_; Parse tries the names
 * before it reads the text as a number.
 */
#include "engine/objects/Enum.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <stdexcept>

namespace engine {
namespace {

char LowerAscii(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c; }

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
  return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                    [](char x, char y) { return LowerAscii(x) == LowerAscii(y); });
}

// FNV-1a over the lower-case bytes, so spellings that differ only in case start at the same slot
// and one table serves both kinds of search. The last shift mixes high bits into the low ones,
// which are all that the slot mask keeps.
uint32_t HashIgnoringCase(std::string_view text) {
  uint32_t hash = 2166136261u;
  for (char c : text) hash = (hash ^ static_cast<uint8_t>(LowerAscii(c))) * 16777619u;
  return hash ^ (hash >> 15);
}

std::string_view Trim(std::string_view text) {
  size_t first = text.find_first_not_of(' ');
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(' ') - first + 1);
}

// The whole text must be the number: empty text, a plus sign, spaces, trailing characters or
// overflow give nullopt.
std::optional<int64_t> ReadNumber(std::string_view text, int base = 10) {
  int64_t value = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, base);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return value;
}

}  // namespace

EnumTable::EnumTable(std::string_view name, int size, bool isSigned, std::string_view list)
    : name_(name), size_(size), isSigned_(isSigned) {
  ReadList(list);
  inValueOrder_ = entries_;
  // Stable, so that among names sharing a value the first declared stays in front, where Find by
  // value lands.
  std::stable_sort(inValueOrder_.begin(), inValueOrder_.end(), [](const Entry& a, const Entry& b) {
    return static_cast<uint64_t>(a.value) < static_cast<uint64_t>(b.value);
  });
  IndexNames();
}

void EnumTable::ReadList(std::string_view list) {
  int64_t next = 0;
  while (!list.empty()) {
    size_t comma = std::min(list.find(','), list.size());
    std::string_view item = Trim(list.substr(0, comma));
    list.remove_prefix(std::min(comma + 1, list.size()));
    if (item.empty()) continue;  // behind a last comma

    size_t equals = item.find('=');
    if (equals != std::string_view::npos) {
      std::string_view number = Trim(item.substr(equals + 1));
      bool hexadecimal = number.starts_with("0x") || number.starts_with("0X");
      std::optional<int64_t> value = hexadecimal ? ReadNumber(number.substr(2), 16) : ReadNumber(number);
      if (!value) throw std::logic_error(std::string(name_) + ": not a plain number: " + std::string(item));
      // Later items count on from here: "None = 0, Loading = 5, Hangar" gives 0, 5 and 6.
      next = *value;
    }
    entries_.push_back({Trim(item.substr(0, equals)), next});
    next++;
  }
}

void EnumTable::IndexNames() {
  // Three names need 3 * 2 + 1 = 7, rounded up to 8 slots. A power of two lets a mask wrap the
  // position, and as more than half the slots stay free, each probe ends at a free one.
  slots_.resize(std::bit_ceil(entries_.size() * 2 + 1));
  for (size_t i = 0; i < entries_.size(); i++) {
    size_t slot = HashIgnoringCase(entries_[i].name) & (slots_.size() - 1);
    while (slots_[slot] != 0) slot = (slot + 1) & (slots_.size() - 1);
    slots_[slot] = static_cast<uint16_t>(i + 1);
  }
}

std::string EnumTable::ToText(int64_t value) const {
  const Entry* entry = Find(value);
  return entry ? std::string(entry->name) : std::to_string(value);
}

std::optional<int64_t> EnumTable::Parse(std::string_view text, bool ignoreCase) const {
  if (const Entry* entry = Find(text, ignoreCase)) return entry->value;
  std::optional<int64_t> number = ReadNumber(text);
  // Eight bytes hold whatever was read, and the shift below would be undefined for 64 bits. For a
  // signed type of one byte, count is 256 and lowest -128, so -128 to 127 pass.
  if (!number || size_ == sizeof(int64_t)) return number;
  int64_t count = int64_t{1} << (size_ * 8);
  int64_t lowest = isSigned_ ? -count / 2 : 0;
  if (*number < lowest || *number >= lowest + count) return std::nullopt;
  return number;
}

const EnumTable::Entry* EnumTable::Find(int64_t value) const {
  auto entry = std::lower_bound(inValueOrder_.begin(), inValueOrder_.end(), value,
                                [](const Entry& entry, int64_t value) {
                                  // Must compare unsigned like the sort in the constructor, or the
                                  // binary search would miss negative values.
                                  return static_cast<uint64_t>(entry.value) < static_cast<uint64_t>(value);
                                });
  return entry != inValueOrder_.end() && entry->value == value ? &*entry : nullptr;
}

const EnumTable::Entry* EnumTable::Find(std::string_view name, bool ignoreCase) const {
  // Entries were put in as declared, so of names that differ only in case the first one is met first.
  size_t slot = HashIgnoringCase(name) & (slots_.size() - 1);
  for (; slots_[slot] != 0; slot = (slot + 1) & (slots_.size() - 1)) {
    const Entry& entry = entries_[slots_[slot] - 1];
    if (ignoreCase ? EqualIgnoringCase(entry.name, name) : entry.name == name) return &entry;
  }
  return nullptr;
}

}  // namespace engine

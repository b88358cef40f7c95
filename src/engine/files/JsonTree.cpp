#include "engine/files/JsonTree.h"

#include <algorithm>
#include <cctype>
#include <cstring>
#include <iterator>
#include <nlohmann/json.hpp>

namespace engine {

namespace {

using Library = nlohmann::json;

// Hands the text to the library and remembers how far it has read. Of a line break and the blanks behind it
// the library sees the break alone: a third of a well-kept file is indentation.
class Characters {
 public:
  using iterator_category = std::forward_iterator_tag;
  using value_type = char;
  using difference_type = std::ptrdiff_t;
  using pointer = const char*;
  using reference = const char&;

  Characters(const char* at, const char*& read) : at_(at), read_(&read) {}
  const char& operator*() const { return *at_; }
  Characters& operator++() {
    const bool isBreak = *at_++ == '\n';
    *read_ = at_;
    if (isBreak) {
      while (*at_ == ' ' || *at_ == '\n') ++at_;  // the text ends with a zero
    }
    return *this;
  }
  bool operator==(const Characters& other) const { return at_ == other.at_; }

 private:
  const char* at_;
  const char** read_;
};

bool IsPartOfNumber(char c) { return (c >= '0' && c <= '9') || std::strchr("+-.eE", c); }

}  // namespace

// Gets the values of the text one by one.
struct JsonTree::Reader {
  JsonTree& tree;
  const char* read;           // behind the last character that the library has seen
  std::string_view nextKey;   // of the member whose value comes next
  std::vector<size_t> open_;  // objects and lists that have not ended

  JsonNode& Add(JsonNode::Kind kind) {
    if (!open_.empty()) ++tree.nodes_[open_.back()].length_;
    JsonNode& node = tree.nodes_.emplace_back();
    node.kind_ = kind;
    node.key_ = nextKey.data();
    node.keyLength_ = static_cast<uint32_t>(nextKey.size());
    node.end_ = static_cast<uint32_t>(read - tree.text_.data());
    nextKey = {};
    return node;
  }
  bool Open(JsonNode::Kind kind) {
    if (open_.size() == maxDepth) {
      tree.error_ = "nested too deeply";
      tree.errorAt_ = static_cast<size_t>(read - tree.text_.data()) - 1;
      return false;
    }
    Add(kind);
    open_.push_back(tree.nodes_.size() - 1);
    return true;
  }
  bool Close() {
    JsonNode& node = tree.nodes_[open_.back()];
    node.nodes_ = static_cast<uint32_t>(tree.nodes_.size() - open_.back());
    open_.pop_back();
    return true;
  }
  // Most texts have no escaped characters and can stay where they are.
  std::string_view Keep(const std::string& text) {
    const char* written = read - 1 - text.size();
    if (written > tree.text_.data() && !std::memcmp(written, text.data(), text.size())) {
      return {written, text.size()};
    }
    return tree.decoded_.emplace_back(text);
  }

  bool null() {
    Add(JsonNode::Null);
    return true;
  }
  bool boolean(bool value) {
    Add(JsonNode::Bool).bool_ = value;
    return true;
  }
  bool number_integer(int64_t value) {
    Add(JsonNode::Whole).whole_ = value;
    return true;
  }
  bool number_unsigned(uint64_t value) {
    if (value <= INT64_MAX) return number_integer(static_cast<int64_t>(value));
    return number_float(static_cast<double>(value), {});
  }
  bool number_float(double value, const std::string&) {
    Add(JsonNode::Real).real_ = value;
    return true;
  }
  bool string(const std::string& value) {
    const std::string_view text = Keep(value);
    JsonNode& node = Add(JsonNode::Text);
    node.text_ = text.data();
    node.length_ = static_cast<uint32_t>(text.size());
    return true;
  }
  bool binary(const Library::binary_t&) { return false; }  // not in texts
  bool key(const std::string& value) {
    nextKey = Keep(value);
    return true;
  }
  bool start_object(size_t) { return Open(JsonNode::Object); }
  bool end_object() { return Close(); }
  bool start_array(size_t) { return Open(JsonNode::List); }
  bool end_array() { return Close(); }

  bool parse_error(size_t, const std::string& token, const Library::exception& exception) {
    // "[json.exception...] parse error at line 1, column 2: syntax error while parsing value - invalid
    // literal; last read: 'nul'; expected..."
    std::string& error = tree.error_ = exception.what();
    if (const size_t reason = error.find(" - "); reason != error.npos) error.erase(0, reason + 3);
    if (const size_t quote = error.find("; last read: "); quote != error.npos) {
      error.erase(quote, error.rfind("; expected ") - quote);
    }
    // The library asks for the end of a list or an object where mostly a comma was forgotten.
    if (error.ends_with("expected '}'") || error.ends_with("expected ']'")) {
      error.insert(error.size() - 3, "',' or ");
    }
    const std::string& text = tree.text_;
    if (error.starts_with("unexpected end of input")) {
      tree.errorAt_ = text.find_last_not_of(" \t\r\n") + 1;
      return false;
    }
    // The end of a number shows only in the character behind it.
    const size_t end = static_cast<size_t>(read - text.data());
    size_t begin = end < token.size() ? text.npos : text.rfind(token, end - token.size());
    if (begin == text.npos || begin + token.size() + 1 < end) {
      begin = end - (end > 0);
      while (begin > 0 && std::isalnum(static_cast<unsigned char>(text[begin - 1]))) --begin;
    }
    tree.errorAt_ = begin;
    return false;
  }
};

const JsonNode* JsonNode::Find(std::string_view key) const {
  for (const JsonNode& member : *this) {
    if (member.Key() == key) return &member;
  }
  return nullptr;
}

JsonTree::JsonTree(std::string text, Comments comments) : text_(std::move(text)) {
  if (text_.size() >= UINT32_MAX) {
    error_ = "too large";
    return;
  }
  nodes_.reserve(text_.size() / 16 + 1);
  const char* begin = text_.data();
  Reader reader{*this, begin, {}, {}};
  const bool isRead =
      Library::sax_parse(Characters(begin, reader.read), Characters(begin + text_.size(), reader.read),
                         &reader, nlohmann::detail::input_format_t::json, true, comments == WithComments);
  if (!isRead && error_.empty()) error_ = "not JSON";
}

JsonTree::Place JsonTree::PlaceAt(size_t offset) const {
  const std::string_view before = std::string_view(text_).substr(0, offset);
  const size_t lineBegin = before.rfind('\n') + 1;  // 0 in the first line
  const auto isCharacter = [](char c) { return (c & 0xC0) != 0x80; };
  return {static_cast<int32_t>(std::count(before.begin(), before.end(), '\n')) + 1,
          static_cast<int32_t>(std::count_if(before.begin() + lineBegin, before.end(), isCharacter)) + 1};
}

JsonTree::Place JsonTree::PlaceOf(const JsonNode& value) const {
  size_t begin = value.end_;
  switch (value.kind_) {
    case JsonNode::Text: {
      // An escaped quote has a backslash before it, which may itself be escaped.
      const auto isQuote = [&](size_t at) {
        size_t backslashes = 0;
        while (at > backslashes && text_[at - 1 - backslashes] == '\\') ++backslashes;
        return text_[at] == '"' && backslashes % 2 == 0;
      };
      begin -= 2;
      while (begin > 0 && !isQuote(begin)) --begin;
      break;
    }
    case JsonNode::Whole:
    case JsonNode::Real:
      // The end of a number shows only in the character behind it.
      if (!IsPartOfNumber(text_[begin - 1])) --begin;
      while (begin > 0 && IsPartOfNumber(text_[begin - 1])) --begin;
      break;
    case JsonNode::Null:
      begin -= 4;
      break;
    case JsonNode::Bool:
      begin -= value.bool_ ? 4 : 5;
      break;
    default:
      begin -= 1;
  }
  return PlaceAt(begin);
}

JsonTree::Place JsonTree::PlaceOfKey(const JsonNode& member) const {
  if (member.key_ > text_.data() && member.key_ < text_.data() + text_.size()) {
    return PlaceAt(static_cast<size_t>(member.key_ - text_.data()) - 1);
  }
  return PlaceOf(member);
}

}  // namespace engine

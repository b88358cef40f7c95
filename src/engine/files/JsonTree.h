#pragma once

#include <cstddef>
#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// One value in a text of JSON, with its key if it is a member of an object.
class JsonNode {
 public:
  enum Kind : uint8_t { Null, Bool, Whole, Real, Text, List, Object };

  Kind GetKind() const { return kind_; }
  bool Is(Kind kind) const { return kind_ == kind; }
  // Empty for an element of a list.
  std::string_view Key() const { return {key_, keyLength_}; }

  // Nothing for another kind: false, 0 or an empty text.
  bool AsBool() const { return kind_ == Bool && bool_; }
  int64_t AsWhole() const { return kind_ == Whole ? whole_ : 0; }
  double AsReal() const { return kind_ == Real ? real_ : 0; }
  std::string_view AsText() const {
    return kind_ == Text ? std::string_view(text_, length_) : std::string_view();
  }

  // The members of an object or the elements of a list; none for other kinds.
  class Iterator {
   public:
    explicit Iterator(const JsonNode* node) : node_(node) {}
    const JsonNode& operator*() const { return *node_; }
    Iterator& operator++() {
      node_ += node_->nodes_;
      return *this;
    }
    bool operator==(const Iterator&) const = default;

   private:
    const JsonNode* node_;
  };
  Iterator begin() const { return Iterator(this + 1); }
  Iterator end() const { return Iterator(this + nodes_); }
  size_t Count() const { return length_; }
  // The first member with the key, or none.
  const JsonNode* Find(std::string_view key) const;

 private:
  friend class JsonTree;

  const char* key_ = nullptr;
  uint32_t keyLength_ = 0;
  uint32_t length_ = 0;  // of the text, or the number of members or elements
  uint32_t nodes_ = 1;   // itself and all below; these follow it
  uint32_t end_ = 0;     // where the reader stood when it had read the value, or its opening brace
  Kind kind_ = Null;
  union {
    bool bool_;
    int64_t whole_ = 0;
    double real_;
    const char* text_;
  };
};

// A text of JSON, read into nodes that know their place in it. A byte-order mark is accepted.
class JsonTree {
 public:
  // Deeper texts are refused, so that whoever walks a tree may do so by recursion.
  static constexpr int maxDepth = 200;

  enum Comments : bool { NoComments, WithComments };

  explicit JsonTree(std::string text, Comments comments = NoComments);
  JsonTree(const JsonTree&) = delete;
  JsonTree& operator=(const JsonTree&) = delete;

  // None when the text is broken.
  const JsonNode* Root() const { return error_.empty() ? nodes_.data() : nullptr; }
  const std::string& Error() const { return error_; }

  // Both count from 1; a column is a character.
  struct Place {
    int32_t line;
    int32_t column;
  };
  Place ErrorPlace() const { return PlaceAt(errorAt_); }
  Place PlaceOf(const JsonNode& value) const;
  Place PlaceOfKey(const JsonNode& member) const;

 private:
  struct Reader;

  Place PlaceAt(size_t offset) const;

  std::string text_;
  std::vector<JsonNode> nodes_;
  std::deque<std::string> decoded_;  // texts that differ from how they are written
  std::string error_;
  size_t errorAt_ = 0;
};

}  // namespace engine

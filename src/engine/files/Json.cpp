/*
 * Turns JSON into values and values into JSON. Reading builds a JsonTree and converts its nodes by
 * recursion. Writing walks the value and collects one string, whose last character decides where
 * commas and line breaks go. Reading a file also settles what becomes of a damaged one.
 */
#include "engine/files/Json.h"

#include <algorithm>
#include <cmath>

#include "engine/files/FileSystem.h"
#include "engine/files/JsonTree.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace engine {

namespace {

template <class T>
void AppendNumber(std::string& json, T value) {
  // JSON has no other form for these.
  if (!std::isfinite(value)) return Json::AppendText(json, ToText(value));
  std::string text = ToText(value);
  // The point goes before an exponent or else to the end: 1e+20 becomes 1.0e+20 and 5 becomes 5.0,
  // which would otherwise read back as an int64.
  if (text.find('.') == text.npos) text.insert(std::min(text.find('e'), text.size()), ".0");
  json += text;
}

class Writer {
 public:
  std::string json;

  explicit Writer(Json::Layout layout) : isCompact_(layout == Json::Compact) {}

  void Write(const Value& value) {
    switch (value.Form()) {
      case ValueForm::None:
        json += "null";
        break;
      case ValueForm::Bool:
        json += value.Get<bool>() ? "true" : "false";
        break;
      case ValueForm::Byte:
      case ValueForm::Int:
      case ValueForm::Long:
      case ValueForm::Enum:
        json += std::to_string(value.Integer().value_or(0));
        break;
      case ValueForm::Float:
        Json::AppendReal(json, value.Get<float>());
        break;
      case ValueForm::Double:
        Json::AppendReal(json, value.Get<double>());
        break;
      case ValueForm::Object:
        WriteObject(value);
        break;
      default:
        Json::AppendText(json, value.ToText());
    }
  }

 private:
  const bool isCompact_;
  int depth_ = 0;

  void WriteObject(const Value& value) {
    auto* object = value.Get<Object>();
    // Values that hold each other would recurse without end. The limit is the one JsonTree reads
    // by: 200 nested lists pass, the next one throws.
    if (depth_ >= JsonTree::maxDepth)
      throw std::logic_error("Values that hold each other can't be written as JSON");
    if (!object) {
      json += "null";
    } else if (const auto* dictionary = As<Dictionary>(object)) {
      Open('{');
      for (const auto& [key, member] : *dictionary) {
        NextLine();
        Json::AppendText(json, key);
        json += isCompact_ ? ":" : ": ";
        Write(member);
      }
      Close('}');
    } else if (const auto* list = As<List>(object)) {
      Open('[');
      for (const Value& element : list->values) {
        NextLine();
        Write(element);
      }
      Close(']');
    } else {
      Json::AppendText(json, value.ToText());
    }
  }

  void Open(char brace) {
    json += brace;
    depth_++;
  }
  void NextLine() {
    // An opening brace comes last only before the first member. A text can't be mistaken for one,
    // because it ends with its quote.
    if (json.back() != '{' && json.back() != '[') json += ',';
    Break();
  }
  void Close(char brace) {
    // Lowered before the break, so that the brace lines up with the line that opened it. With
    // nothing inside there is no break, which gives {} or [].
    depth_--;
    if (json.back() != '{' && json.back() != '[') Break();
    json += brace;
  }
  void Break() {
    if (!isCompact_) json.append("\n").append(2 * depth_, ' ');
  }
};

}  // namespace

Json::Result Json::Read(std::string_view text) {
  // The nodes live no longer than this tree, so the values are made before it goes.
  const JsonTree tree{std::string(text)};
  if (tree.Root()) return {ToValue(*tree.Root()), {}};
  const JsonTree::Place place = tree.ErrorPlace();
  return {{}, tree.Error(), place.line, place.column};
}

// The recursion ends by itself, as JsonTree refuses texts of more than 200 levels. Null leaves the
// switch for the empty value at the end.
Value Json::ToValue(const JsonNode& node) {
  switch (node.GetKind()) {
    case JsonNode::Null:
      break;
    case JsonNode::Bool:
      return node.AsBool();
    case JsonNode::Whole:
      return node.AsWhole();
    case JsonNode::Real:
      return node.AsReal();
    case JsonNode::Text:
      return node.AsText();
    case JsonNode::List: {
      auto* list = New<List>();
      list->values.reserve(node.Count());
      for (const JsonNode& element : node) list->values.push_back(ToValue(element));
      return list;
    }
    case JsonNode::Object: {
      auto* dictionary = New<Dictionary>();
      for (const JsonNode& member : node) dictionary->Set(member.Key(), ToValue(member));
      return dictionary;
    }
  }
  return {};
}

std::string Json::Write(const Value& value, Layout layout) {
  Writer writer(layout);
  writer.Write(value);
  // A member isn't moved on return by itself; without the move the whole text would be copied.
  return std::move(writer.json);
}

// The caller gets none for a missing, an unreadable and a damaged file alike; only the last two
// are logged and moved aside.
Value Json::ReadFile(const std::string& path) {
  std::string text;
  const FileResult read = FileSystem::Read(path, text);
  if (read.IsMissing()) return {};
  std::string damage = read.Message();
  if (read) {
    Result result = Read(text);
    if (result) return result.value;
    damage = Text::Format("{0}:{1}:{2}: {3}", path, result.line, result.column, result.error);
  }
  std::string newPath;
  const FileResult moved = FileSystem::SetAside(path, newPath);
  Log::Fault(moved ? Text::Format("{0}. The file is now {1}", damage, newPath)
                   : Text::Format("{0}. It can't be moved aside: {1}", damage, moved.Message()));
  return {};
}

// Repair has to return a valid text, or this would call itself without end.
void Json::AppendText(std::string& json, std::string_view text) {
  // For one broken character a reader refuses all the rest too.
  if (!Text::IsValid(text)) return AppendText(json, Text::Repair(text));
  json += '"';
  for (const char c : text) {
    switch (c) {
      case '"':
        json += "\\\"";
        break;
      case '\\':
        json += "\\\\";
        break;
      case '\n':
        json += "\\n";
        break;
      case '\r':
        json += "\\r";
        break;
      case '\t':
        json += "\\t";
        break;
      default:
        if (static_cast<unsigned char>(c) < 0x20) {
          json += Text::Format("\\u{0:x4}", static_cast<int32_t>(c));
        } else {
          json += c;
        }
    }
  }
  json += '"';
}

// A float stays a float up to ToText, because 0.1f widened to double is 0.10000000149 and would
// show those digits.
void Json::AppendReal(std::string& json, float value) { AppendNumber(json, value); }
void Json::AppendReal(std::string& json, double value) { AppendNumber(json, value); }

}  // namespace engine

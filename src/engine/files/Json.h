#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/objects/Value.h"

namespace engine {

class JsonNode;

// Texts of JSON and the values in them:
//
//   object       Dictionary, in the order of the text
//   array        List
//   number       int64; with a fraction or an exponent, double
//   true, false  bool
//   null         none
//
// Writing takes all plain values: enumerations become numbers, and real numbers always have a decimal point,
// so that they read back as real.
class Json {
 public:
  struct Result {
    Value value;
    // Of the first fault, where there is one.
    std::string error;
    int32_t line = 0;
    int32_t column = 0;

    explicit operator bool() const { return error.empty(); }
  };

  enum Layout : bool { OneMemberALine, Compact };

  static Result Read(std::string_view text);
  static std::string Write(const Value& value, Layout layout = OneMemberALine);

  // A file that the client keeps for its player. None when it is missing. One that is damaged is logged and
  // moved aside, so that nothing overwrites what may still be in it.
  static Value ReadFile(const std::string& path);

  // Parts of a text.
  static Value ToValue(const JsonNode& node);
  static void AppendText(std::string& json, std::string_view text);
  static void AppendReal(std::string& json, float value);
  static void AppendReal(std::string& json, double value);
};

}  // namespace engine

#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine::store {

// Writes the answer of a cloud function, which can't make a Dictionary:
//
//   return JsonObject().Text("Id", id).Whole("energyTimer", time).End();
class JsonObject {
 public:
  JsonObject& Text(std::string_view key, std::string_view text);
  JsonObject& Whole(std::string_view key, int64_t number) { return Raw(key, std::to_string(number)); }
  JsonObject& Texts(std::string_view key, const std::vector<std::string>& texts);
  // A value that is JSON already.
  JsonObject& Raw(std::string_view key, std::string_view json);
  std::string End() const { return "{" + members_ + "}"; }

 private:
  std::string members_;
};

}  // namespace engine::store

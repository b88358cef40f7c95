#pragma once

#include <string>
#include <string_view>

namespace Morvik {

// Real numbers for players.
class DecimalMark {
 public:
  // The same text with a decimal comma for each point, where the texts are Russian.
  static std::string In(std::string_view number);
};

}  // namespace Morvik

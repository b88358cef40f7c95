/*
 * Strips a name of spaces, of line breaks at its ends and of br tags; the result may be empty.
 */
#include "projects/merge/screens/career/PlayerName.h"

#include <string_view>

namespace Morvik {

std::string PlayerName::Clean(std::string name) {
  // Goes first, so that a line break behind an outer space comes to the end and is removed too.
  std::erase(name, ' ');
  while (name.starts_with('\n')) name.erase(0, 1);
  while (name.ends_with('\n')) name.pop_back();
  constexpr std::string_view lineBreak = "<br>";
  // Searches from the front each time, because an erasure can join its neighbours into a new tag.
  for (size_t at = name.find(lineBreak); at != std::string::npos; at = name.find(lineBreak))
    name.erase(at, lineBreak.size());
  return name;
}

}  // namespace Morvik

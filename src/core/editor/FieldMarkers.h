#pragma once

#include <string>
#include <typeinfo>
#include <vector>

namespace Morvik {

// What an editing tool can be told about a field, so that it offers the right choices. The client reads none.

// The id of a sound in one of these mixer groups.
struct SoundMixerSelectorAttribute {
  std::vector<std::string> mixer;
};

// An object of any class that is this class or interface.
struct SelectImplementationAttribute {
  const std::type_info* FieldType;
};

struct TagSelectorAttribute {
  std::vector<std::string> tags;
};

struct ShopItemSelector {};

}  // namespace Morvik

#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class TextInput;
}  // namespace engine

namespace Morvik {

// Lets the player type his name. The backend hears of it by itself.
class NameField : public BehaviourBase {
 public:
  Ref<engine::TextInput> input;
  ReferenceGetter login{ReferenceType::Strings, "strings.login"};
  bool startsFocused = false;  // for a window that is only about the name

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  // Escape closes the window while he still types.
  void WhenDisabled() override;

 private:
  void Keep(const std::string& typed);

  // What the field showed at first, or last kept: a name that is shown shorter is not renamed.
  std::string known_;
};

}  // namespace Morvik

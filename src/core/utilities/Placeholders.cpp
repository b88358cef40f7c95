// Components that scenes may carry and that do nothing. No code knows them.

#include "core/services/BehaviourBase.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/TextInput.h"

namespace Morvik::Placeholders {

class AutoCapturer : public engine::Component {};
class Ball : public engine::Component {};
class ECSManager : public BehaviourBase {};
class Test : public engine::Component {};

class Login : public engine::Component {
 public:
  Ref<engine::TextInput> input;

  void Change() {}

  static void Describe(engine::Type& type) {
    type.Field("input", &Login::input);
    type.Method("Change", &Login::Change);
  }
};

ENGINE_TYPE(AutoCapturer)
ENGINE_TYPE(Ball)
ENGINE_TYPE(ECSManager)
ENGINE_TYPE(Login)
ENGINE_TYPE(Test)

}  // namespace Morvik::Placeholders

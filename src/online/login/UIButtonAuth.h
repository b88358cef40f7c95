#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceGetter.h"
#include "ui/controls/UIButtonBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataBool;

// Shows whether the account is linked to a sign-in, and asks to link or unlink it.
class UIButtonAuth : public UIButtonBase, public Subscriber {
 public:
  Morvik::StaticType authSystem = Morvik::StaticType::AuthSystemAndroid;
  ReferenceGetter connected;  // the sign-in's flag
  bool canUnauth = false;
  Ref<engine::TextGraphic> labelButton;
  std::string noConnectedTextKey;
  std::string connectedTextString;                         // a key too
  std::vector<Ref<engine::SceneObject>> connectedEnables;  // shown only while it is linked
  Ref<engine::SceneObject> warningIconPlace;               // and while it is not

  void OnTweenComplete() override;
  void UpdateState();

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;

 private:
  // None while the profile isn't loaded.
  DataBool* Record();
  void UpdateWarningState();
};

}  // namespace Morvik

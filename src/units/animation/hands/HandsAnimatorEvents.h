#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik {

class HandsAnimator;

// Stands beside the animator of the hands, and passes the calls of its clips on.
class HandsAnimatorEvents : public engine::Component {
 public:
  Ref<HandsAnimator> handsAnimator;

  void GetCage();
  void SetCage();
  void DropCage();
  void GetBolt();
  void SetBolt();
  void ToLeftHand();
  void PlayWeaponAnimation(const std::string& triggerName);
  void StartReload();
  void EndReload();

  static void Describe(engine::Type& type);

 private:
  // Logs the line if there are hands to pass it on to, and says whether there are.
  bool Announce(std::string_view line, const std::string& name);
};

}  // namespace Morvik

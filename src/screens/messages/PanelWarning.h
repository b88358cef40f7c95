#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

// A strip with one text for a few seconds, from a ShowWarning with a key and a whole number of seconds.
class PanelWarning : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Transform> selfRect;  // the strip: a child, since this object must stay active
  Ref<engine::TextGraphic> warningText;
  int32_t showSecondsCount = 3;  // unless the message says more

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDisabled() override;

 private:
  Routine Display();

  std::string caption_;
  int64_t length_ = 0;  // seconds
  Routine display_;
};

}  // namespace Morvik

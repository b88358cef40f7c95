#pragma once

#include "combat/quests/QuestDispatcher.h"

namespace Morvik {

class DataSceneSkelvane;

// The objectives of a hunt. On the mountain map the power switch decides which of the two escapes is shown.
class QuestDispatcherSkelvane : public Morvik::QuestDispatcher {
 public:
  void Reaction(Message message, const Params& parameters) override;
  // Applies a MapObjectsSync event.
  void Sync(const Params& parameters);

 private:
  Link<DataSceneSkelvane> scene_;
};

}  // namespace Morvik

#pragma once

#include "combat/quests/QuestObject.h"

namespace Morvik {

// The way out of a map: who completes it for the last quest has escaped. For several users it needs
// `alwaysActive`, `alwaysAvailable` on the interactive object, and a processor that starts anew.
class QuestObjectExit : public QuestObject {
 public:
  void OnProcessorCompleteActors(const std::vector<Ref<IActor>>& actors) override;
  // Kills them, and then goes on as if they had made it.
  void OnProcessorFailActors(const std::vector<Ref<IActor>>& actors) override;

 protected:
  void WhenStarted() override;

 private:
  bool CanExecute(IActor* actor);
  bool EndsTheGame() const;
  void OnPreCompleteActor(const std::vector<Ref<IActor>>& actors);
};

}  // namespace Morvik

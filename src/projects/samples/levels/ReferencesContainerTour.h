#pragma once

#include "data/containers/ReferencesContainerBase.h"
#include "data/levels/ReferenceScene.h"
#include "economy/quests/ReferenceQuestWithDifficulty.h"
#include "units/bots/ReferenceAIPriority.h"

namespace Morvik::Samples {

class ReferenceTasksTour : public ReferenceCollectionOf<ReferenceQuestWithDifficulty, ReferenceType::Quests> {
};

// The common catalogue, maps, the priorities of bots and the daily tasks.
class ReferencesContainerTour : public ReferencesContainerBase {
 public:
  Ref<ReferenceScenes> scenes;
  Ref<ReferenceAIPriorities> priorities;
  Ref<ReferenceTasksTour> tasks;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::Samples

#pragma once

#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

// Watch so many adverts: it counts what a resource gains and loses.
class ReferenceQuestAds : public ReferenceQuest {
 public:
  std::string resourceId = "resources.ads";

  std::string Name() override { return NameWithTarget(); }
  std::string QuestType() override { return "quest.ads"; }
  void Init(IPayer* payer) override;
  void Check() override;

  static void Describe(engine::Type& type);

 private:
  Link<Morvik::Data> dataResource_;
};

}  // namespace Morvik

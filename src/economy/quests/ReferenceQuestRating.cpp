#include "economy/quests/ReferenceQuestRating.h"

#include "core/services/ExtensionsBase.h"
#include "economy/quests/DataQuest.h"
#include "economy/quests/IDataTop.h"

namespace Morvik {

namespace {

constexpr double noPlace = 9999;  // the amount of a player who isn't on it

}  // namespace

Data* ReferenceQuestRating::Top() {
  if (!dataTop_) dataTop_ = ExtensionsBase::GetData<Morvik::Data>(ReferenceType::Tops, topId);
  return dataTop_;
}

void ReferenceQuestRating::Init(IPayer* payer) {
  ReferenceQuest::Init(payer);
  Watch(Top());
}

void ReferenceQuestRating::Check() {
  DataQuest* progress = Progress();
  if (!progress) return;
  auto* top = As<IDataTop>(Top());
  if (top && top->Entered() && top->Place() >= 0) {
    progress->amount = static_cast<double>(top->Place()) + 1;
  } else {
    progress->SetAmount(noPlace);
  }
  if (progress->State() != QuestState::Started) return;

  const ReferenceQuestGrade* grade = CurrentGrade();
  if (grade && progress->amount > grade->amount) return;
  // The last grade stays the current one, since its reward is to be paid.
  if (!NextGrade()) return Complete();
  progress->SetLevel(progress->Level() + 1);
  progress->Send();
}

void ReferenceQuestRating::Describe(engine::Type& type) {
  type.Stored("topId", &ReferenceQuestRating::topId);
}

ENGINE_TYPE(ReferenceQuestRating)

}  // namespace Morvik

#pragma once

#include <vector>

#include "combat/diary/Diary.h"
#include "combat/diary/DiaryQuest.h"
#include "core/services/PlainService.h"
#include "engine/objects/Map.h"

namespace Morvik::QUESTS {

class IQuestsController : public virtual IStatic {};

// A catalogue of quests with a diary. It has the key of the QuestDispatcher: a scene holds one or the other.
class QuestsController : public PlainService, public virtual IQuestsController {
 public:
  std::vector<Ref<Quest>> quests;

  Morvik::StaticType StaticType() override { return StaticType::QuestDispatcher; }
  std::string Description() override;

  const std::vector<Ref<Quest>>& Quests() const { return quests; }
  QUESTS::Diary* Diary() const { return diary_; }
  // By number; of two with one number, the later.
  const engine::Map<int32_t, Ref<IQuest>>& QuestsDictionary();
  void Swith(int32_t id) { diary_->Switch(id); }
  void Complete(int32_t id) { diary_->Complete(id); }
  std::vector<Ref<IQuest>> GetAvailable() { return GetListQuestsByIds(diary_->Available()); }
  std::vector<Ref<IQuest>> GetCurrent() { return GetListQuestsByIds(diary_->Current()); }
  std::vector<Ref<IQuest>> GetCompleted() { return GetListQuestsByIds(diary_->Completed()); }
  // Those that the catalogue has.
  std::vector<Ref<IQuest>> GetListQuestsByIds(const std::vector<int32_t>& ids);

  static void Describe(engine::Type& type);

 private:
  Ref<QUESTS::Diary> diary_ = New<QUESTS::Diary>();
  engine::Map<int32_t, Ref<IQuest>> questsDictionary_;
};

}  // namespace Morvik::QUESTS

/*
 * Describes one quest as data: what is shown of it, what is to be done, and the numbers of its
 * sub-quests. Quest answers the questions of IEntity from its view, so lists can show it without
 * knowing QuestView. Whether it is active is kept apart from the described fields.
 */
#pragma once

#include <string>
#include <vector>

#include "data/references/IEntity.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik::QUESTS {

ENGINE_ENUM(QuestType, int32_t, None = 0, Move = 1, Attack = 2, Defence = 3, Speech = 4, Interact = 5,
            Take = 6, Survive = 7, Complex = 8)

class QuestView {
 public:
  std::string name;
  std::string description;
  std::string icon;

  // These three return references into the view, which hold only as long as the view does; those
  // of Quest return copies.
  const std::string& Name() const { return name; }
  const std::string& Description() const { return description; }
  const std::string& Icon() const { return icon; }

  static void Describe(engine::Type& type);
};

// What is to be done, and to what.
class QuestData {
 public:
  QuestType type = QuestType::None;
  std::vector<std::string> targets;

  static void Describe(engine::Type& type);
};

class IQuest : public virtual IEntity {
 public:
  virtual bool IsActive() = 0;
  virtual void SetIsActive(bool active) = 0;
};

// An entry in the catalogue of a QuestsController.
class Quest : public engine::Object, public virtual IQuest {
 public:
  // QuestsController looks quests up by this number, so it has to be unique within a catalogue.
  int32_t id = -1;
  QuestView view;
  QuestData data;
  // Numbers like id, not references.
  std::vector<int32_t> subQuests;

  int32_t ID() override { return id; }
  std::string Name() override { return view.name; }
  std::string Description() override { return view.description; }
  std::string Icon() override { return view.icon; }
  UIItemType ItemType() override;
  bool IsActive() override { return isActive_; }
  void SetIsActive(bool active) override { isActive_ = active; }

  static void Describe(engine::Type& type);

 private:
  bool isActive_ = false;
};

}  // namespace Morvik::QUESTS

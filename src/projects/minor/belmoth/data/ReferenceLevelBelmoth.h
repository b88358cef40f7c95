/*
 * Describes a level by the ids of its enemies and its boss, together with its settings, and
 * collects such levels under ReferenceType::Scenes.
 */
#pragma once

#include <string>
#include <vector>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/stats/Settings.h"

namespace Morvik::BELMOTH {

// A level: who comes, and who comes last.
class ReferenceLevelBelmoth : public Reference {
 public:
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  // Ids, not pointers; they keep the order in which the record lists them.
  std::vector<std::string> enemyIDList;
  std::string bossID = " ";

  // The level keeps its hold on the settings; the caller only borrows them.
  Morvik::Settings* Settings() const { return settings; }
  const std::vector<std::string>& EnemyIDList() const { return enemyIDList; }
  const std::string& BossID() const { return bossID; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceLevelsBelmoth : public ReferenceCollectionOf<ReferenceLevelBelmoth, ReferenceType::Scenes> {};

}  // namespace Morvik::BELMOTH

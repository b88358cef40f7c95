/*
 * Holds a set of stats on a scene object and passes requests by name on to it.
 */
#pragma once

#include "core/services/BehaviourBase.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/Settings.h"

namespace Morvik {

// Gives stats to a scene object.
class SettingsContainer : public BehaviourBase, public virtual ISettingsContainer {
 public:
  // Starts as an empty set, so lookups work before any stats are given.
  Ref<Settings> settings = New<Settings>();

  Clamper* GetSetting(SettingName name) override { return settings->Get(name); }
  // Uses Assign, so a stat already held in a slot answers with this very object.
  void SetSetting(SettingName name, Clamper* value) { settings->Assign(name, value); }
  Settings* GetSettings() override { return settings; }
  void SetSettings(Settings* value) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik

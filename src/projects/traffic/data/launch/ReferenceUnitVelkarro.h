/*
 * Holds a launch car's settings, price and three lists of parts, and hands them out as plain
 * pointers while the car keeps the references. Reading goes through Keys, which calls the two
 * private helpers to complete what is absent.
 */
#pragma once

#include "data/stats/Settings.h"
#include "projects/traffic/data/launch/ReferenceItemVelkarro.h"

namespace Morvik {

// A car of the launch game, with the parts that it may wear.
class ReferenceUnitVelkarro : public ReferenceSelectableObject {
 public:
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  Ref<ReferencePriceResource> price = New<ReferencePriceResource>();
  // The lists start empty, not null; on reading, ReadItems takes an empty one as a sign to
  // generate the usual parts.
  Ref<ReferenceItemsVelkarro> colors = New<ReferenceItemsVelkarro>();
  Ref<ReferenceItemsVelkarro> kits = New<ReferenceItemsVelkarro>();
  Ref<ReferenceItemsVelkarro> jets = New<ReferenceItemsVelkarro>();

  Morvik::Settings* Settings() const { return settings; }
  IPrice* Price() const { return price; }
  ReferenceItemsVelkarro* Colors() const { return colors; }
  ReferenceItemsVelkarro* Kits() const { return kits; }
  ReferenceItemsVelkarro* Jets() const { return jets; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void ReadItems(RecordKeys& keys);
  void FillSettings();
};

class ReferenceUnitsVelkarro : public ReferenceCollectionOf<ReferenceUnitVelkarro, ReferenceType::Units> {};

}  // namespace Morvik

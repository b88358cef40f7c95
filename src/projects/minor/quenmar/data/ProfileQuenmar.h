/*
 * The profile of this game, which adds one record collection to the common ones.
 */
#pragma once

#include "data/profile/ProfileBase.h"

namespace Morvik::FARM {

class DataQuenmar;

class ProfileQuenmar : public ProfileBase {
 public:
  Ref<DataQuenmar> quenmar;

  ProfileQuenmar();
  void Deserealize(Dictionary* dictionary) override;
};

}  // namespace Morvik::FARM

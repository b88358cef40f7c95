#pragma once

#include "data/office/DataDepartment.h"
#include "data/profile/ProfileBase.h"

namespace Morvik {

// The profile of the office game. Its departments have no file: they live in the backend's copy, and there
// are none before the first one has come.
class ProfileCommon : public ProfileBase {
 public:
  Ref<DataDepartments> departments;

  DataCollection* DoGetDatas(ReferenceType type) override;
  Dictionary* Serialize() override;
  // Tells ProfileLoaded with the resources and the departments.
  void Deserealize(Dictionary* dictionary) override;
  void Reaction(Message, const Params&) override {}
  std::string Description() override { return "[StaticPattern] " + object->name; }

 protected:
  void WhenDestroyed() override;
};

}  // namespace Morvik

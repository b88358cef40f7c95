#pragma once

#include <string>

#include "data/records/DataCollectionOf.h"
#include "economy/tutorials/DataTutorial.h"

namespace Morvik {

class DataTutorials : public DataCollectionOf<DataTutorial, ReferenceType::Tutorials> {
 public:
  static constexpr const char* mainId = "tutorials.main";

  // The main one, unless another is chosen.
  std::string CurrentTutorialID() const { return currentTutorialID_.empty() ? mainId : currentTutorialID_; }
  void SetCurrentTutorialID(const std::string& id) { currentTutorialID_ = id; }
  DataTutorial* CurrentTutorial() { return GetItem<DataTutorial>(CurrentTutorialID()); }

  // A main tutorial that another version of the application has begun is completed: its steps may differ.
  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;

 private:
  std::string currentTutorialID_;
};

}  // namespace Morvik

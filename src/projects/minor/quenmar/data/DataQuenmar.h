#pragma once

#include "core/messages/Subscriber.h"
#include "data/records/DataCollectionOf.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "projects/minor/quenmar/data/ReferenceQuenmar.h"

namespace Morvik {

class DataResource;
class DataResources;
class DataTutorial;
class DataTutorials;
class IRankSystem;

namespace FARM {

// The player's bonuses, and the way from there to his other records. It hears what goes on and does nothing
// about it yet.
class DataQuenmar : public DataCollectionOf<DataPermanentBonus, ReferenceType::Quenmar>, public Subscriber {
 public:
  ReferenceQuenmar* Reference() override { return As<ReferenceQuenmar>(DataCollection::Reference()); }
  std::string Description() override { return ""; }
  void SetDescription(const std::string&) override {}

  // Each is kept once it is found.
  DataTutorials* Tutorials();
  DataTutorial* Tutorial();  // the first one, if there is any
  DataResources* Resources();
  DataResource* Gold();
  IRankSystem* Rank();

  void Init() override;
  void Extract(engine::Dictionary* fullData) override;
  void Reaction(Message, const Params&) override {}

 private:
  Link<DataTutorials> tutorials_;
  Link<DataTutorial> tutorial_;
  Link<DataResources> resources_;
  Link<DataResource> gold_;
  Link<IRankSystem> rank_;
};

}  // namespace FARM

}  // namespace Morvik

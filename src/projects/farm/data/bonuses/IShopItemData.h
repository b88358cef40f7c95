#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

class Data;
class DataAction;
class DataBonusFarm;
class DataPlant;
class DataResource;
class DataTimeWarp;
class IPayer;
class ReferenceBonusGrade;
class ReferencePriceResource;

// An offer of the farm's shop: a grade of a bonus, an action or a time warp.
class IShopItemData : public virtual engine::Interface {
 public:
  // What is offered. Only the record of its kind is set, and for a bonus the grade too.
  virtual DataBonusFarm* Bonus() = 0;
  virtual ReferenceBonusGrade* Grade() = 0;
  virtual DataAction* Action() = 0;
  virtual Morvik::Data* Data() = 0;
  virtual DataTimeWarp* TimeWarp() = 0;
  // What pays.
  virtual DataResource* Resource() = 0;
  // That grows on the plot of the bonus.
  virtual DataPlant* Plant() = 0;
  // Of the resource that pays for a bonus; empty for other offers.
  virtual std::string ResourceID() = 0;
  // A text key.
  virtual std::string Name() = 0;
  virtual ReferencePriceResource* Price() = 0;
  // The same for the same offer, however often the list is built.
  virtual std::string ID() = 0;
  virtual bool EnoughMoney() = 0;
  // The player can afford it, and couldn't at the last question.
  virtual bool JustGotMoney() = 0;
  virtual bool IsBonus() = 0;
  virtual bool IsAction() = 0;
  virtual bool IsTimeWarp() = 0;
  virtual std::string Icon() = 0;
  // An offer for gems asks first, unless the player has confirmed it. True when it was bought.
  virtual bool Buy(IPayer* payer, bool confirmed) = 0;
};

}  // namespace Morvik

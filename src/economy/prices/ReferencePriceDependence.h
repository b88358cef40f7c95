#pragma once

#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// Base of the prices that grow with another of the player's records: a grade, or how many were bought.
class ReferencePriceDependence : public ReferencePriceResource {
 public:
  ReferenceType dependenceReferenceType = ReferenceType::Units;
  std::string dependenceReferenceId = "units.ship001";

  using ReferencePriceResource::ReferencePriceResource;

  ReferenceType DependenceReferenceType() const { return dependenceReferenceType; }
  void SetDependenceReferenceType(ReferenceType value) { dependenceReferenceType = value; }
  const std::string& DependenceReferenceId() const { return dependenceReferenceId; }
  void SetDependenceReferenceId(const std::string& value) { dependenceReferenceId = value; }

  static void Describe(engine::Type& type);

 protected:
  int64_t Dependence(IPayer* payer) const;
};

}  // namespace Morvik

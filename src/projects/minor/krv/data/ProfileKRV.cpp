#include "projects/minor/krv/data/ProfileKRV.h"

#include "data/values/DataLong.h"

namespace Morvik::KRV {

void ProfileKRV::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  Loaded();
}

void ProfileKRV::Loaded() {
  ProfileBase::Loaded();
  longs->OnChangedCollection.Remove(this, &ProfileKRV::OnChangeLongs);  // from an earlier copy of the backend
  longs->OnChangedCollection.Add(this, &ProfileKRV::OnChangeLongs);
}

ENGINE_TYPE(ProfileKRV)

}  // namespace Morvik::KRV

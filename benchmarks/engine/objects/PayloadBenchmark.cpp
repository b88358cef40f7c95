#include "Compare.h"
#include "engine/objects/Params.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

struct INamed : virtual Interface {
  virtual int Name() = 0;
};
struct IPlaced : virtual Interface {
  virtual int Place() = 0;
};
struct IOwned : virtual INamed {
  virtual int Owner() = 0;
};
struct IArmed : virtual INamed, virtual IPlaced {
  virtual int Weapon() = 0;
};
struct IHurt : virtual IPlaced {
  virtual int Health() = 0;
};
struct IUnit : virtual IOwned, virtual IArmed, virtual IHurt {
  virtual int Unit() = 0;
};

// Five levels below Object, with six interfaces.
struct Thing : Object, virtual INamed {
  int Name() override { return 1; }
};
struct Body : Thing, virtual IPlaced {
  int Place() override { return 2; }
};
struct Fighter : Body, virtual IArmed, virtual IHurt {
  int Weapon() override { return 3; }
  int Health() override { return 4; }
};
struct Hero : Fighter, virtual IUnit {
  int Owner() override { return 5; }
  int Unit() override { return 6; }
};
struct Champion : Hero {};

struct Plain : Object, virtual INamed {
  int Name() override { return 1; }
};

constexpr int calls = 1000;

template <class T, class Class>
void ReadInterface(benchmark::State& state) {
  Client client;
  Ref<Class> object = New<Class>();
  Params parameters{object};
  Object* bare = object;
  Compare(
      state, calls,
      [&] {
        for (int i = 0; i < calls; i++) {
          benchmark::DoNotOptimize(parameters);
          benchmark::DoNotOptimize(parameters.Get<T>());
        }
      },
      [&] {
        for (int i = 0; i < calls; i++) {
          benchmark::DoNotOptimize(bare);
          benchmark::DoNotOptimize(dynamic_cast<T*>(bare));
        }
      });
}
COMPARISON((ReadInterface<IHurt, Champion>))->Name("Payload/InterfaceOfDeepClass");
COMPARISON((ReadInterface<INamed, Plain>))->Name("Payload/InterfaceOfPlainClass");

}  // namespace
}  // namespace engine

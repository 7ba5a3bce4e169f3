// Measures a frame of a busy scene without drawing, as a whole and step by step. The whole frame should take less than
// a millisecond.
//
//   cmake --preset release && cmake --build --preset release --target bench_engine
//   build/release/bench/engine/bench_engine
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/anim/Animator.hpp"
#include "engine/app/App.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/nav/NavAgent.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/ui/Canvas.hpp"
#include "tests/support/widgets/Widgets.hpp"

namespace talvora {
namespace {

constexpr float FrameTime = 1 / 60.0f;
constexpr float MapSize = 200;

// Says how many of each thing a stage gets. Whatever stays 0 is left out, so a benchmark can
// measure one kind alone.
struct Cast {
  int objects = 0, animators = 0, routines = 0, agents = 0, elements = 0, triggers = 0;
};

class Resource : public Component {
 public:
  int timeLeft = 0;
  // Counts down to 0 and starts again at 100, a small piece of work for every object in every
  // frame.
  void onUpdate() override { timeLeft = timeLeft > 0 ? timeLeft - 1 : 100; }
};

class Worker : public Component {
 public:
  int done = 0;
  // Never ends: each frame resumes it once, and it waits for the next.
  Routine Work() {
    for (;;) {
      ++done;
      co_await nextFrame();
    }
  }
};

// Drives back and forth across the map.
class Cart : public Component {
 public:
  Vec3 from{0}, to{0};
  void onStart() override { agent_ = object().get<NavAgent>(); }
  void onUpdate() override {
    // Goes on only when no path is being sought and the cart has none or is within 1 of its end.
    if (agent_->isPathPending() || (agent_->hasPath() && agent_->remainingDistance() > 1)) return;
    // After the swap, `from` holds the place the cart is heading for. The first update thus sends
    // it from where it was created to the random place in `to`.
    std::swap(from, to);
    agent_->setDestination(from);
  }

 private:
  NavAgent* agent_ = nullptr;
};

class Warp : public Component, public TriggerListener {
 public:
  int visits = 0;
  void onTriggerEnter(Collider&) override { ++visits; }
};

// Stage sets State only to 0 or 1, so fighters idle or walk, and the conditions for Dead are
// checked without coming true.
constexpr const char* Fighter = R"(
int State
float Speed 1
state Idle 1.5 loop
  to Walk if State == 1
  to Dead if State == 9
state Walk 0.8 loop
  to Idle if State == 0
  to Dead if State == 9
state Dead
)";

class Stage {
 public:
  explicit Stage(const Cast& cast) : app_(settings()) {
    World& world = app_.world();
    for (int i = 0; i < cast.objects; ++i) createObject("resource").add<Resource>();
    for (int i = 0; i < cast.animators; ++i) {
      auto& animator = createObject("fighter").add<Animator>();
      animator.setController(Controller::fromText(Fighter));
      animator.setInteger("State", i % 2);
    }
    for (int i = 0; i < cast.routines; ++i) {
      auto& worker = createObject("worker").add<Worker>();
      start(worker, worker.Work());
    }
    // The ground is built before the first agent is added, and only if there are agents to need
    // it.
    if (cast.agents > 0) buildGround();
    for (int i = 0; i < cast.agents; ++i) {
      Object& object = createObject("cart");
      auto& agent = object.add<NavAgent>();
      agent.speed = 8;
      object.add<Collider>().shape = ColliderShape::Capsule;
      object.add<Body>().isKinematic = true;
      auto& cart = object.add<Cart>();
      cart.from = object.position();
      cart.to = randomPosition();
    }
    if (cast.elements > 0) {
      Canvas& canvas = ui::makeCanvas(world, "screen");
      // An image and a label make two elements, hence the step of 2. With 500 elements there are
      // 250 labels, and 25 of them, at 0, 20, 40 and so on, become counters.
      for (int i = 0; i < cast.elements; i += 2) {
        ui::makeImage(canvas.object(), "icon", {40, 40});
        Text& label = ui::makeLabel(canvas.object(), "12,345");
        if (i % 20 == 0) counters_.push_back(&label);
      }
    }
    for (int i = 0; i < cast.triggers; ++i) {
      Object& object = createObject("warp");
      auto& volume = object.add<Collider>();
      volume.shape = ColliderShape::Sphere;
      volume.radius = 4;
      volume.isTrigger = true;
      object.add<Warp>();
    }
    // A second passes before the measurement, so that onStart() and the first search for paths
    // don't count.
    for (int frame = 0; frame < 60; ++frame) app_.step(FrameTime);
  }
  void step() {
    // Each counter gets a new number in each frame, so its text really changes.
    for (Text* counter : counters_) counter->setText(std::to_string(++count_));
    app_.step(FrameTime);
  }

 private:
  static AppSettings settings() {
    AppSettings made;
    made.folders = Folders::below(std::filesystem::temp_directory_path() / "talvora-bench");
    return made;
  }
  // Stays 5 away from the edges of the map.
  Vec3 randomPosition() { return {app_.random().range(5.0f, MapSize - 5), 0, app_.random().range(5.0f, MapSize - 5)}; }
  Object& createObject(const char* name) {
    Object& object = app_.world().create(name);
    object.setPosition(randomPosition());
    return object;
  }
  void buildGround() {
    NavMesh& mesh = app_.world().service<NavMesh>();
    // Two triangles that share the edge between corners 1 and 2 cover the square map.
    mesh.add({{{0, 0, 0}, {0, 0, MapSize}, {MapSize, 0, 0}, {MapSize, 0, MapSize}}, {0, 1, 2, 2, 1, 3}});
    for (int i = 0; i < 40; ++i) {
      NavCarving rock;
      rock.placement[3] = Vec4(randomPosition(), 1);
      rock.size = Vec3(6);
      mesh.carve(rock);
    }
    // Comes after the rocks, so that the mesh is built with their holes.
    mesh.build();
  }

  App app_;
  std::vector<Text*> counters_;  // changed in each frame
  int count_ = 10000;
};

void Frame(benchmark::State& state, const Cast& cast) {
  Log::setLevel(LogLevel::Error);  // hides warnings about missing assets
  Stage stage(cast);
  for (auto _ : state) stage.step();
}

// The values land between the braces of Cast, either in the order of its fields or by name.
// "whole" thus has 2000 objects, 300 animators, 300 routines, 100 agents, 500 elements and 50
// triggers.
#define FRAME(name, ...) BENCHMARK_CAPTURE(Frame, name, Cast{__VA_ARGS__})->Unit(benchmark::kMicrosecond)
FRAME(whole, 2000, 300, 300, 100, 500, 50);
// Gives the cost of the app's frame alone, to compare the others with.
FRAME(empty, );
FRAME(objects, .objects = 2000);
FRAME(animators, .animators = 300);
FRAME(routines, .routines = 300);
FRAME(agents, .agents = 100);
FRAME(ui_elements, .elements = 500);
FRAME(triggers_and_agents, .agents = 100, .triggers = 50);

}  // namespace
}  // namespace talvora

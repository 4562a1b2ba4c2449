// The game as a process: its window, its sound, its server, and the loop that steps the world.
#pragma once

#include <future>
#include <memory>

#include "demo/server/Server.h"
#include "engine/audio/Audio.h"
#include "engine/core/World.h"
#include "engine/data/FolderHold.h"
#include "engine/render/Screen.h"
#include "engine/tour/Tour.h"
#include "engine/ui/Ui.h"
#include "main/Options.h"
#include "main/Recording.h"

class Program {
  public:
    explicit Program(const Options& options);
    ~Program();

    // Until the player quits or the tour is over. The status of the process.
    int Run();

  private:
    engine::Task<> AwaitDemoServer();
    void TakeDemoServer();
    demo::Server& GetDemoServer();  // waits for it; throws when there is none
    void BindServices();
    std::shared_ptr<engine::Audio> OpenAudio();
    void Begin();
    void StepWindow();
    void StepHeadless();
    int EndTour();

    const Options& _options;
    std::shared_ptr<engine::Audio> _audio;  // the last to go: its device may hang
    engine::FolderHold _dataFolder;
    std::future<std::unique_ptr<demo::Server>> _startingServer;
    std::unique_ptr<demo::Server> _demoServer;
    std::unique_ptr<Recording> _recording;
    engine::Screen _screen;
    engine::World _world;
    engine::Ui _ui;
    engine::Task<engine::Ref<engine::Scene>> _root;  // under all screens
    engine::Task<> _opening;                         // of a screen alone
    std::unique_ptr<engine::Tour> _tour;
    engine::Task<> _touring;
    double _lastTime = 0;
};

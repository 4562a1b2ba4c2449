// Films over the whole picture. The rows behind them wait until they are over; a tap ends them, too.
//
//        Arg1        Arg2              Arg3               Arg4                     Arg6
// Video  its name    camera            it repeats (false) a tap may end it (true)
// Movie  its name    it repeats        a tap may end it                            seconds that the rows wait at most
//
// Behind its time a film goes on alone, also when its thread has ended, but one that repeats ends there. Without a time a
// tap always ends such a one. Whoever skips pages sees films all the same.
#include "game/story/actors/StoryFilm.h"
#include "game/story/script/AdvCommandWaitBase.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/settings/AdvSettingDataManager.h"

namespace game {

namespace {

using enum AdvColumnName;

class FilmCommand : public AdvCommandWaitBase {
  protected:
    FilmCommand(const StringGridRow& row, AdvSettingDataManager& settings, AdvColumnName loop, AdvColumnName cancel,
                float longestWait = -1)
        : AdvCommandWaitBase(row),
          _address("movies/" + row.ParseCell<std::string>(Arg1)),
          _isLoop(row.ParseCellOptional(loop, false)),
          _longestWait(longestWait) {
        AddFileToLoad(settings.GetFile(_address));
        const bool isEndless = _isLoop && _longestWait < 0;
        _isEndedByTap = row.ParseCellOptional(cancel, true) || isEndless;
    }
    virtual CameraRoot* FindCamera(AdvEngine& engine) const = 0;

  private:
    void OnStart(AdvEngine& engine, EffectEnd end) override {
        CameraRoot* camera = FindCamera(engine);
        if (!camera) return end();
        _film = StoryFilm::Over(*camera, _address, _isLoop);
        // It may outlast this row.
        _film->Player().Ended.Subscribe(_film.Get(), [film = _film.Get(), end] { film->Close(), end(); });
        engine.OnClear.Subscribe(_film.Get(), [film = _film.Get()](AdvEngine&) { film->Close(); });
    }
    bool UpdateWait(AdvEngine& engine) override {
        if (_isEndedByTap && CurrentThread().IsInputTrig()) Close();
        return AdvCommandWaitBase::UpdateWait(engine);
    }
    AdvCommandWaitType WaitType() const override {
        return IsTimeOver() && !_isLoop ? AdvCommandWaitType::NoWait : AdvCommandWaitType::Default;
    }
    bool IsWaiting() const override { return _film && !(IsTimeOver() && _isLoop); }
    bool IsTimeOver() const { return _film && _longestWait >= 0 && _film->Seconds() >= _longestWait; }
    bool SkipEffect() override {
        Close();
        return true;
    }
    void OnEffectFinalize() override {
        if (WaitType() == AdvCommandWaitType::Default) Close();
    }
    void Close() {
        if (_film) _film->Close();
        _film = nullptr;
    }

    std::string _address;
    bool _isLoop, _isEndedByTap;
    float _longestWait;  // seconds
    Ref<StoryFilm> _film;
};

class AdvCommandVideo : public FilmCommand {
  public:
    AdvCommandVideo(const StringGridRow& row, AdvSettingDataManager& settings)
        : FilmCommand(row, settings, Arg3, Arg4), _camera(row.ParseCell<std::string>(Arg2)) {
        CheckCamera(Arg2);
    }

  private:
    CameraRoot* FindCamera(AdvEngine& engine) const override {
        const Object* camera = engine.EffectManager().FindTarget(AdvEffectTargetType::Camera, _camera);
        if (!camera && !engine.GraphicManager().IsSilent()) LogError(_camera + " is not camera name", Arg2);
        return camera ? camera->Get<CameraRoot>() : nullptr;
    }
    std::string _camera;
};
const CommandName<AdvCommandVideo> video("Video");

class AdvCommandMovie : public FilmCommand {
  public:
    AdvCommandMovie(const StringGridRow& row, AdvSettingDataManager& settings)
        : FilmCommand(row, settings, Arg2, Arg3, row.ParseCellOptional(Arg6, -1.f)) {}

  private:
    CameraRoot* FindCamera(AdvEngine& engine) const override { return engine.Cameras().FindCameraByLayer(0); }
};
const CommandName<AdvCommandMovie> movie("Movie");

}  // namespace

}  // namespace game

#include "game/story/actors/AdvGraphicObjectCharacter.h"

#include "engine/core/Letters.h"
#include "engine/core/World.h"
#include "engine/ui/Ui.h"
#include "game/characters/EyeBlink2.h"
#include "game/characters/FaceEffect.h"
#include "game/characters/HeadLook.h"
#include "game/characters/LipsDeformer.h"
#include "game/characters/MaterialPropertyBlockSetter.h"
#include "game/story/stage/CanvasCrossFadeRawImage.h"

namespace game {

namespace {

constexpr float lipSyncEndFade = 0.35f;  // seconds in which the face has its mouth back

// Words and other things that aren't there. Out: away from the other artists.
struct Place {
    std::string_view name;
    Vec2 way;  // outwards and up
    float turn;
};
constexpr Place places[] = {{"away", {0.42f, 0.06f}, 10}, {"thing", {-0.14f, -1.25f}, 0},
                            {"down", {0.2f, -1.6f}, 0},   {"up", {0.22f, 1.2f}, 6},
                            {"you", {0, 0}, 0},           {"c", {0, 0}, 0},
                            {"back", {0, 0}, 180},        {"", {-0.3f, 0}, -8}};
const Place* FindPlace(std::string_view word) {
    const auto found = std::ranges::find(places, ToLower(word), &Place::name);
    return found == std::end(places) ? nullptr : found;
}

// Nobody stands before a face that is all we see, and none is cut in half beside it.
Vec3 MakeRoomBehind(Vec3 place, Vec3 seen, const StageView& view, float aspect) {
    constexpr float behind = 0.25f, elbow = 0.4f;  // metres
    place.z = std::max(place.z, seen.z + behind);
    // An eye that looks at her from the side sees further on one side than on the other.
    const float side = place.x < seen.x ? -1.f : 1.f;
    const Vec3 way = view.at - view.eye, right = glm::normalize(Vec3(way.z, 0, -way.x));
    const Vec3 edge = way + right * (side * view.seen * aspect / 2);
    const float slope = edge.x / edge.z;
    const float edgeThere = seen.x - way.x + slope * (place.z - seen.z + way.z);
    const float aside = edgeThere + side * elbow * glm::length(Vec2(slope, 1));
    place.x = side < 0 ? std::min(place.x, aside) : std::max(place.x, aside);
    return place;
}

}  // namespace

void AdvGraphicObjectCharacter::Author() {
    const auto artists = GetObject().GetInChildren<Artist>(true);
    const auto looks = GetObject().GetInChildren<HeadLook>(true);
    if (artists.empty() || looks.empty()) throw std::runtime_error("there is no artist below it");
    _artist = artists.front();
    _headLook = looks.front();
    for (auto* camera : GetObject().GetInChildren<VirtualCamera>(true)) _virtualCameras.push_back(camera);
}

void AdvGraphicObjectCharacter::Wake() {
    View().Replaced.Subscribe(this, [this](const SpritePtr&) { _motionBefore = *View().Motion(); });
    // In a window of another shape she has another place, and is looked at in another way.
    if (!Ui::Exists()) return;
    Ui::Current().Resizing.Subscribe(this, [this] {
        if (_isPlaced) Cut();
    });
}

Task<bool> AdvGraphicObjectCharacter::Show(std::string label, float side, float ahead, std::string costume) {
    _label = std::move(label), _side = side, _ahead = ahead;
    const bool comes = !_artist->IsShown();
    if (!co_await _artist->Show(Wardrobe::ForStory(costume))) co_return false;
    // What rows have asked of her before this model was there.
    SetPose(_pose);
    View().Motion()->Arrive();
    if (!_face.empty()) SetFace(_face);
    if (comes) {
        _isPlaced = false;
        if (!_walksSince) _stage->Enter(*this);
    } else {
        if (_motionBefore) View().Motion()->GoOnFrom(*std::exchange(_motionBefore, {}));
        _artist->Arrive();
        _lids = 0;
        LowerLids(FindGaze(), 1);
    }
    co_return true;
}

void AdvGraphicObjectCharacter::SetSide(float side, float ahead) {
    _ahead = ahead;
    if (_side == side) return;
    _side = side;
    if (_artist->IsShown() && !_walksSince) _stage->Enter(*this);
}

void AdvGraphicObjectCharacter::SetCommandArg(const StringGridRow& row) {
    const auto cell = [&](std::string_view column) { return row.ParseCellOptional(column, std::string()); };
    const std::string gesture = cell("Anim1");
    // Its line comes later: its voice is loaded first. That of a row with a delay is there already.
    const bool isLineToCome = !row.IsEmptyCell(AdvColumnName::Text) && row.ParseCellOptional("Delay", 0.f) <= 0;
    if (!gesture.empty()) _lastText = isLineToCome ? std::optional(_page->texts + 1) : std::nullopt;
    const bool keeps = ToLower(gesture) == "keep";
    if (!gesture.empty() && !keeps) _kept.clear();
    if (keeps && !View().Motion() && _kept.empty()) _kept = _gesture;
    constexpr size_t longLine = 42;  // letters
    _explains = gesture.empty() && row.Cell(AdvColumnName::Text).size() >= longLine;
    // What she is to do as soon as her model is there stays.
    const bool isToCome = !_isPlaced && (!_lastText || _page->texts < *_lastText);
    if (!gesture.empty() || !isToCome) DoGesture(gesture);
    if (const std::string lips = cell("Lip"); !lips.empty()) SetLips(ToLower(lips));
    if (const std::string eye = cell("Eye"); !eye.empty()) {
        _eye = eye;
        _artist->Get<EyeBlink2>()->Blink();
    }
    if (const std::string face = cell("Face"); !face.empty()) SetFace(face);
    if (const std::string camera = cell("Cam1"); !camera.empty()) {
        const float seconds = row.ParseCellOptional("Cam2", 1.f);
        _cameras->ChangeCamera(ToLower(camera), _virtualCameras, seconds);
        if (seconds <= 0) Cut();
    }
    if (const std::string effect = cell("Effect"); !effect.empty())
        for (auto* marks : GetObject().GetInChildren<FaceEffect>(true)) marks->Play(effect);
}

bool AdvGraphicObjectCharacter::IsGaze(std::string_view eye) {
    return FindPlace(eye) || EyeLook::DirectionOf(eye) != LookDirection::Center;
}

void AdvGraphicObjectCharacter::DoGesture(const std::string& gesture) {
    FigureMotion* motion = View().Motion();
    const bool keeps = ToLower(gesture) == "keep";
    if (keeps && motion && !_kept.empty()) {
        DoGesture(std::exchange(_kept, {}));
        motion->Arrive();
    }
    _keepAnimation = keeps;
    _gesture = gesture;
    // Whoever is still loading leaves and comes back, too.
    const bool leaves = gesture == "walk_out", comes = gesture == "walk_in", wasAway = _walksSince.has_value();
    if (leaves) _walksSince = World::Current().time.now;
    if (comes) _walksSince.reset();
    if (!motion || gesture.empty()) return;
    if (_keepAnimation) return motion->SetEnd(false);
    if (leaves) {
        motion->Play("walk_in", Place().x < 0);
        return MakeRoom();
    }
    if (comes) {
        if (wasAway) {
            View().SetAlpha(1);
            _isPlaced = false;
            _stage->Enter(*this);
        }
        motion->Play("walk_in", _side > 0);
        return motion->Arrive();
    }
    // Who waves on the left does so with the outer arm, too: the other one would hide a face.
    const bool isMirrored = gesture == "wave" && _stage->PlaceFor(*this, Aspect()).x < 0;
    motion->Play(gesture, isMirrored);
}

void AdvGraphicObjectCharacter::SetPose(const std::string& animation) {
    _pose = animation;
    if (FigureMotion* motion = View().Motion()) motion->SetRest(animation);
}

void AdvGraphicObjectCharacter::SetFace(const std::string& face) {
    _face = face;
    _artist->SetFace(face);
}

void AdvGraphicObjectCharacter::SetLips(std::string_view lips) {
    _isLipSyncOn = lips != "off";
    if (!_isLipSyncOn && _isSpeaking) _sound->StopCharacterVoice(_label);
}

void AdvGraphicObjectCharacter::SetSilhouetteEnable(bool isEnabled) {
    _isSilhouette = isEnabled;
    _artist->Get<MaterialPropertyBlockSetter>()->SetSilhouetteEnable(isEnabled);
}

// ---- From frame to frame

void AdvGraphicObjectCharacter::Update() {
    if (!_isPlaced) return;
    const float seconds = World::Current().time.delta;
    EndWithLine();
    Speak();
    Look(seconds);
    Step(seconds);
    constexpr float dawn = 5;
    _light = _light.Towards(_stage->Light(), std::min(seconds * dawn, 1.f));
    _light.FallOn(View());
}

// A gesture belongs to the line of its row, or to the silence before the next one.
void AdvGraphicObjectCharacter::EndWithLine() {
    if (!_lastText) _lastText = _page->texts;
    if (_page->texts <= *_lastText) return;
    _lastText = _page->texts;
    _kept.clear();
    if (!_keepAnimation) _artist->End();
}

void AdvGraphicObjectCharacter::Speak() {
    const bool isSpeaking = _isLipSyncOn && _sound->IsPlayingCharacterVoice(_label);
    if (isSpeaking == _isSpeaking) return;
    _isSpeaking = isSpeaking;
    if (isSpeaking) {
        _artist->Speak([this] { return _sound->VoiceLevel(_label); });
        return TalkWithHands();
    }
    _artist->Get<LipsDeformer>()->Detach();
    _artist->Get<FacialExpression>()->LipSyncOff(lipSyncEndFade);
    if (!_keepAnimation) _artist->End();
}

// Short answers need none, and hands that a writer has put somewhere stay there.
void AdvGraphicObjectCharacter::TalkWithHands() {
    FigureMotion* motion = View().Motion();
    const bool areFree = motion && motion->Playing().empty() && (_pose.empty() || _pose == "idle");
    if (!std::exchange(_explains, false) || !areFree) return;
    motion->Play("talk", std::exchange(_isOtherHand, !_isOtherHand));
}

AdvGraphicObjectCharacter::Gaze AdvGraphicObjectCharacter::FindGaze() const {
    const float out = Place().x < 0 ? -1.f : 1.f;
    const AdvGraphicObjectCharacter* other = _stage->Find(_eye);
    if (other && other != this) {
        const Vec3 way = other->Head() - Head();
        // They stand half turned to the reader: nobody shows us the back of the head.
        constexpr float open = 0.42f, most = 50;
        const float angle = glm::degrees(std::atan2(way.x, open - way.z)), aside = std::clamp(angle, -most, most);
        const float up = glm::degrees(std::atan2(way.y, glm::length(Vec2(way.x, way.z))));
        const float turn = aside * 0.4f;
        constexpr float furthest = 33, highest = 24;  // degrees that head and eyes reach
        return {{(aside - turn) / furthest, up / highest}, turn};
    }
    if (const auto* place = FindPlace(_eye)) return {place->way * Vec2(out, 1), place->turn * out};
    switch (EyeLook::DirectionOf(_eye)) {
        using enum LookDirection;
        case Right: return {{1, 0}, 0, false};
        case Left: return {{-1, 0}, 0, false};
        case Up: return {{0, 1}, 0, false};
        case Down: return {{0, -1}, 0, false};
        case UpperRight: return {{0.8f, 0.8f}, 0, false};
        case UpperLeft: return {{-0.8f, 0.8f}, 0, false};
        case LowerRight: return {{0.8f, -0.8f}, 0, false};
        case LowerLeft: return {{-0.8f, -0.8f}, 0, false};
        default: return {};
    }
}

void AdvGraphicObjectCharacter::Look(float seconds) {
    const Gaze gaze = FindGaze();
    _headLook->SetWay(gaze.way, gaze.withHead);
    constexpr float slow = 5;
    _turn.Follow(gaze.turn, seconds, slow);
    LowerLids(gaze, seconds);
}

// Lids go down with the eyes, but for a face that has closed them already.
void AdvGraphicObjectCharacter::LowerLids(const Gaze& gaze, float seconds) {
    ShapedMesh* mesh = Face::Below(GetObject())->FaceMesh();
    if (!mesh) return;
    const int half = mesh->Find("lid_half");
    if (_artist->Get<FacialExpression>()->Eyes() == half) return;  // tired eyes are low already
    const auto shown = [&](const char* shape) { return mesh->Weight(mesh->Find(shape)) / 100; };
    const float closed = std::max({shown("lid_smile"), shown("wink_left"), shown("lid_soft") * 0.5f});
    constexpr float lowest = 1.6f, most = 85, quick = 9;
    const float wanted = std::clamp(-gaze.way.y / lowest, 0.f, 1.f) * (1 - closed) * most;
    if (_lids == wanted) return;
    _lids += (wanted - _lids) * std::min(seconds * quick, 1.f);
    if (std::abs(wanted - _lids) < 0.5f) _lids = wanted;
    mesh->SetWeight(half, _lids);
}

// The first two show her alone, the others who is beside her, too: the third only where the window has room for them.
const VirtualCamera* AdvGraphicObjectCharacter::CloseCamera() const {
    const int camera = _cameras->IndexOf(_virtualCameras);
    constexpr float roomy = 1.9f;
    const int alone = Aspect() < roomy ? 3 : 2;
    return camera >= 0 && camera < alone ? _virtualCameras[size_t(camera)].Get() : nullptr;
}

float AdvGraphicObjectCharacter::Aspect() const {
    const Vec2 size = View().GetObject().transform.Size();
    return std::max(size.x, 1.f) / std::max(size.y, 1.f);
}

Vec3 AdvGraphicObjectCharacter::Goal() const {
    Vec3 goal = _stage->PlaceFor(*this, Aspect());
    for (const auto& other : _stage->Actors())
        if (const VirtualCamera* camera = other && other.Get() != this ? other->CloseCamera() : nullptr)
            goal = MakeRoomBehind(goal, other->Place(), camera->View(Aspect()), Aspect());
    return goal;
}

// Who has come in this frame is there before it is drawn, and so are those who came with her: they see each other.
void AdvGraphicObjectCharacter::LateUpdate() {
    if (_isPlaced || !_artist->IsShown()) return;
    for (const auto& actor : _stage->Actors())
        if (actor && !actor->_isPlaced) actor->_place.Arrive(actor->Goal());
    _isPlaced = true;
    DoGesture(_gesture);
    _turn.Arrive(FindGaze().turn);
    Look(1);
    Step(0);
    _light = _stage->Light();
    _light.FallOn(View());
    _artist->Arrive();
    Step(0);  // a camera of hers has found her only now
}

// The place behind them is seen anew in this frame. So are they, and nobody is still making room or changing dress.
void AdvGraphicObjectCharacter::Cut() {
    const auto arrive = [](AdvGraphicObjectCharacter& actor) {
        if (auto* dissolve = actor.View().Get<CanvasCrossFadeRawImage>()) dissolve->Skip();
        actor._place.Arrive(actor.Goal());
        actor.Step(0);
        actor.View().Arrive();
    };
    arrive(*this);  // the camera looks at her
    // Also who has left the stage and is still seen.
    for (auto* actor : World::Current().FindAll<AdvGraphicObjectCharacter>()) arrive(*actor);
}

void AdvGraphicObjectCharacter::Step(float seconds) {
    constexpr float quick = 4.5f;
    _place.Follow(Goal(), seconds, quick);
    Vec3 place = Place();
    if (_walksSince) {
        // The animation comes from the side and arrives here: she begins here and goes on.
        constexpr float wayIn = 1.08f, fade = 0.4f, faster = 0.1f;
        const float passed = float(World::Current().time.now - *_walksSince), share = std::min(passed / fade, 1.f);
        const float side = place.x < 0 ? -1.f : 1.f;
        place.x += side * (wayIn * share * share * (3 - 2 * share) + faster * passed);
        constexpr float gone = 1.25f;
        View().SetAlpha(std::clamp((gone - passed) * 5, 0.f, 1.f));
    }
    View().SetTurn(-_turn.now);
    View().Stand(glm::translate(Mat4(1), place), _cameras->View(Aspect()).Matrix(Aspect()));
}

// ---- Saves

void AdvGraphicObjectCharacter::Write(BinaryWriter& writer) const {
    writer.WriteText(_face);
    writer.WriteText(_eye);
    writer.WriteBool(_isLipSyncOn);
    writer.WriteBool(_isSilhouette);
    writer.WriteInt(_cameras->IndexOf(_virtualCameras));
    writer.WriteBool(_walksSince.has_value());
    const FigureMotion* motion = View().Motion();
    writer.WriteText(motion && _kept.empty() ? motion->Repeating() : _kept);
    writer.WriteBool(_keepAnimation);
}

void AdvGraphicObjectCharacter::Read(BinaryReader& reader) {
    _face = reader.ReadText();
    _eye = reader.ReadText();
    _isLipSyncOn = reader.ReadBool();
    SetSilhouetteEnable(reader.ReadBool());
    if (const int camera = reader.ReadInt(); camera >= 0)
        _cameras->ChangeCamera(std::to_string(camera), _virtualCameras, 0);
    if (reader.Left() > 0 && reader.ReadBool()) {  // older records don't know who has left
        constexpr double longAgo = 5;  // seconds
        _walksSince = World::Current().time.now - longAgo;
        MakeRoom();
    }
    if (_artist->IsShown()) SetFace(_face);
    if (reader.Left() == 0) return;
    _kept = reader.ReadText();
    _lastText = _page->texts;
    if (reader.ReadBool()) DoGesture("keep");
}

}  // namespace game

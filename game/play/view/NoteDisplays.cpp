#include "game/play/view/NoteDisplays.h"

#include "engine/core/Object.h"
#include "engine/core/World.h"
#include "game/play/InGameController.h"

namespace game {

namespace {

constexpr float farLight = 0.12f;  // the last part of the road, where notes appear

// Notes come out of the light at the far end and fade once they have passed the line.
float Visibility(float way, const Road& road) {
    const float far = std::clamp((road.Length - way) / (road.Length * farLight), 0.f, 1.f);
    const float passed = std::clamp(1 + way / 1.6f, 0.f, 1.f);
    return far * passed;
}

// How long a head lies on the road, in lane widths. Far ones are longer, or they would look like threads.
float HeadDepth(float way) { return 0.5f * (1 + 1.4f * std::max(way, 0.f) / Road::Length); }

Box Flat(NoteLane lane, float way, float depth, float inset = 0.02f) {
    return {{lane.LeftSide() + inset, way - depth / 2}, {lane.RightSide() - inset, way + depth / 2}};
}

}  // namespace

void NoteDisplays::Wake() {
    _play = GetInParent<InGameController>();
    _effects = Get<LaneEffects>();
    _displays.reserve(128);
    _band.reserve(40);
    _strip.reserve(40);
    _tap = Pictures::Load("pictures/play/note_tap");
    _flick = Pictures::Load("pictures/play/note_flick");
    _hold = Pictures::Load("pictures/play/note_hold");
    _hollow = Pictures::Load("pictures/play/note_hollow");
    _white = Pictures::Load("pictures/play/note_white");
    _arrow = Pictures::Load("pictures/play/flick_arrow");
    _tick = Pictures::Load("pictures/play/hold_tick");
    _joint = Pictures::Load("pictures/play/joining_line");
}

void NoteDisplays::CreateNoteDisplay(NoteBase& note, const MusicClock& musicClock) {
    _clock = &musicClock;
    _displays.push_back({&note, note.Beat(), _play->NoteArrivalSeconds});
    note.Finished.Add<&NoteDisplays::OnFinished>(this);
    _effects->Watch(note);
}

void NoteDisplays::LeaveAfterimage(const NoteBase& note) {
    const float wait = _clock->tempoMap.BeatToSeconds(note.Beat()) - _clock->GetSeconds();
    _afterimage = {note.Lane(), wait / _play->NoteArrivalSeconds, World::Current().time.now};
}

void NoteDisplays::OnFinished(NoteBase& note) {
    std::erase_if(_displays, [&](const Display& display) { return display.note == &note; });
}

float NoteDisplays::WayTo(float beat, const Display& display, const Road& road) const {
    const float wait = _clock->tempoMap.BeatToSeconds(beat) - _clock->GetSeconds();
    return road.Length * wait / display.arrivalSeconds;
}

void NoteDisplays::DrawBands(Painter& painter, const Road& road) {
    for (size_t i = _displays.size(); i-- > 0;)
        if (const HoldNote* hold = _displays[i].note->AsHoldNote()) DrawBand(_displays[i], *hold, painter, road);
}

void NoteDisplays::Draw(Painter& painter, const Road& road, bool joinsNotes) {
    const auto isPending = [](const Display& display) { return display.note->Beat() == display.startBeat; };
    for (size_t i = _displays.size(); i-- > 0;)
        if (const HoldNote* held = _displays[i].note->AsHoldNote()) DrawHold(_displays[i], *held, painter, road);

    for (size_t i = _displays.size(); joinsNotes && i-- > 0;) {
        const Display& display = _displays[i];
        for (size_t j = i; isPending(display) && j-- > 0 && _displays[j].startBeat >= display.startBeat - 1;) {
            if (_displays[j].startBeat != display.startBeat || !isPending(_displays[j])) continue;
            const float way = WayTo(display.startBeat, display, road);
            const float one = display.note->Lane().Center(), other = _displays[j].note->Lane().Center();
            painter.Sprite(_joint, {{std::min(one, other), way - 0.07f}, {std::max(one, other), way + 0.07f}},
                           Color(1, 1, 1, Visibility(way, road)), 0.5f);
            break;
        }
    }

    // The nearest ones lie on top.
    for (size_t i = _displays.size(); i-- > 0;) {
        const Display& display = _displays[i];
        if (!isPending(display)) continue;
        const NoteKind kind = display.note->Kind();
        const float way = WayTo(display.startBeat, display, road);
        if (kind == NoteKind::Hold && way <= 0) continue;  // it stays on the line
        const SpritePtr& head = kind == NoteKind::Tap ? _tap : kind == NoteKind::Flick ? _flick : _hold;
        DrawHead(head, display.note->Lane(), way, painter, road);
        if (kind == NoteKind::Flick) DrawArrow(display.note->Lane(), way, painter, road);
    }
    DrawAfterimage(painter, road);
}

void NoteDisplays::DrawAfterimage(Painter& painter, const Road& road) {
    constexpr double seconds = 1.2;
    const float age = float((World::Current().time.now - _afterimage.start) / seconds);
    if (age < 1)
        painter.Sprite(_white, Flat(_afterimage.lane, _afterimage.share * road.Length, HeadDepth(0)),
                       Color(1, 1, 1, 0.8f * (1 - age)));
}

void NoteDisplays::DrawHead(const SpritePtr& head, NoteLane lane, float way, Painter& painter, const Road& road) {
    painter.Sprite(head, Flat(lane, way, HeadDepth(way)), Color(1, 1, 1, Visibility(way, road)));
}

// Stands on the note and beckons upwards.
void NoteDisplays::DrawArrow(NoteLane lane, float way, Painter& painter, const Road& road) {
    const float beckon = std::fmod(_clock->GetSeconds() * 2.2f, 1.f);
    painter.Upright(_arrow, {lane.Center(), way, 0.06f + beckon * 0.16f}, Vec2(std::min(lane.Length(), 1.f) * 0.62f),
                    Color(1, 1, 1, Visibility(way, road) * (1 - beckon * beckon * 0.6f)));
}

// A part of the band along its whole way, from 0 at its left edge to 1 at the right one.
void NoteDisplays::DrawStrip(float from, float to, const Color& color, float softness, float glow, Painter& painter) {
    _strip = _band;
    for (size_t i = 0; i < _band.size(); ++i) {
        const Vec3 width = _band[i].right - _band[i].left;
        _strip[i] = {_band[i].left + width * from, _band[i].left + width * to,
                     color.WithAlpha(color.a * _band[i].color.a)};
    }
    painter.Plain().AddBand(_strip, softness, glow);
}

void NoteDisplays::DrawHold(const Display& display, const HoldNote& note, Painter& painter, const Road& road) {
    const float now = _clock->currentBeat;
    for (const HoldPoint& point : note.TickPoints()) {
        const float way = WayTo(point.beat, display, road);
        if (!point.isVisible || point.beat < now || way > road.Length) continue;
        const NoteLane lane(point.lane.Center() - 0.25f, 0.5f);
        painter.Sprite(_tick, Flat(lane, way, 0.22f), Color(1, 1, 1, Visibility(way, road)));
    }
    if (const float way = WayTo(note.EndBeat(), display, road); way < road.Length) {
        const NoteLane lane = note.PathPoints().back().lane;
        DrawHead(note.EndFlick() ? _flick : _hold, lane, way, painter, road);
        if (note.EndFlick()) DrawArrow(lane, way, painter, road);
    }
    if (now < note.StartBeat() || now >= note.EndBeat()) return;
    const Box place = Flat(note.GetLaneAtBeat(now), 0, HeadDepth(0));
    painter.Sprite(_hollow, place, Color());
    painter.Sprite(_hold, place, Color(1, 1, 1, LightOf(note)));
}

// One that nobody has taken in time goes out and stays dark until a finger comes.
float NoteDisplays::LightOf(const HoldNote& note) const {
    if (note.State() != HoldState::Idle) return note.IsHeld(*_clock) ? 1 : 0;
    return std::clamp(1 - NoteBase::GetTimingOffsetMs(note.StartBeat(), *_clock) / note.GetTimeoutMs(), 0.f, 1.f);
}

void NoteDisplays::DrawBand(const Display& display, const HoldNote& note, Painter& painter, const Road& road) {
    // What has not yet appeared is cut off. Where the far light begins the band needs a point of its own.
    const auto beatAt = [&](float share) {
        return _clock->tempoMap.SecondsToBeat(_clock->GetSeconds() + display.arrivalSeconds * share);
    };
    const float first = std::max(_clock->currentBeat, note.StartBeat());  // what has passed the line is gone
    const float last = std::min(note.EndBeat(), beatAt(1)), appearance = beatAt(1 - farLight);
    if (first >= last) return;

    const bool isHeld = note.IsHeld(*_clock);
    const float power = isHeld ? 1 : 0.3f + 0.5f * LightOf(note);
    const auto add = [&](float beat, NoteLane lane) {
        constexpr float inset = 0.1f;
        const float way = WayTo(beat, display, road);
        _band.push_back({{lane.LeftSide() + inset, way, 0},
                         {lane.RightSide() - inset, way, 0},
                         Color(1, 1, 1, power * Visibility(way, road))});
    };
    bool hasAppeared = appearance <= first;
    const auto addUpTo = [&](float beat, NoteLane lane) {
        if (!hasAppeared && beat > appearance) {
            hasAppeared = true;
            add(appearance, note.GetLaneAtBeat(appearance));
        }
        add(beat, lane);
    };
    _band.clear();
    add(first, note.GetLaneAtBeat(first));
    for (const HoldPoint& point : note.PathPoints())
        if (point.beat > first && point.beat < last) addUpTo(point.beat, point.lane);
    addUpTo(last, note.GetLaneAtBeat(last));

    // Coloured glass, lit from within while a finger is on it.
    DrawStrip(0, 1, Color::Hex(0xFFA400, 0.6f), 0, 0.1f, painter);
    DrawStrip(0.2f, 0.8f, Color::Hex(isHeld ? 0xFFE28A : 0xFFB830, isHeld ? 0.9f : 0.5f), 1, 1, painter);
    for (const float edge : {0.f, 1.f}) DrawStrip(edge - 0.03f, edge + 0.03f, Color::Hex(0xFFF3C4), 0, 0.5f, painter);
}

}  // namespace game

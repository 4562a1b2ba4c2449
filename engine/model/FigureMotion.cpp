#include "engine/model/FigureMotion.h"

namespace engine {

namespace {

constexpr float fade = 0.4f;  // seconds from one animation to the next

}  // namespace

void FigureMotion::SetRest(std::string_view name) {
    const Model::Animation* animation = _model->FindAnimation(name);
    if (!animation || animation == _rest) return;
    const bool wasResting = Playing().empty();
    _rest = animation;
    if (wasResting) Begin(*_rest);
}

bool FigureMotion::Play(std::string_view name, bool isMirrored) {
    const Model::Animation* animation = _model->FindAnimation(name);
    if (!animation) return false;
    Begin(*animation, isMirrored);
    return true;
}

void FigureMotion::Arrive() {
    if (_layers.empty()) return;
    _layers.erase(_layers.begin(), _layers.end() - 1);
    _layers.back().share = 1;
}

void FigureMotion::GoOnFrom(const FigureMotion& other) {
    std::vector<Layer> layers;
    for (Layer layer : other._layers)
        if ((layer.animation = _model->FindAnimation(layer.animation->name))) layers.push_back(layer);
    if (layers.empty()) return;
    layers.front().share = 1;
    _layers = std::move(layers);
    _ends = other._ends;
    _addedTime = other._addedTime, _addedShare = other._addedShare;
    _weights = other._weights;
}

void FigureMotion::Begin(const Model::Animation& animation, bool isMirrored) {
    _ends = false;
    // Who changes often is soon no longer where the first one was.
    constexpr size_t most = 4;
    if (_layers.size() == most) _layers.erase(_layers.begin());
    _layers.push_back({&animation, 0, _layers.empty() ? 1.f : 0.f, isMirrored});
    Entered.Raise(animation);
}

std::string_view FigureMotion::Playing() const {
    return _layers.empty() || _layers.back().animation == _rest ? std::string_view() : _layers.back().animation->name;
}

std::string_view FigureMotion::Repeating() const {
    if (_ends || _layers.empty()) return {};
    const Model::Animation& last = *_layers.back().animation;
    return last.loopTo > last.loopFrom ? Playing() : std::string_view();
}

void FigureMotion::Advance(float seconds) {
    if (_added) _addedTime = std::fmod(_addedTime + seconds, std::max(_added->seconds, 0.1f));
    _addedShare += (_weights[1] - _addedShare) * std::min(seconds / fade, 1.f);
    if (_layers.empty()) return;
    for (Layer& layer : _layers) {
        const float from = layer.animation->loopFrom, to = layer.animation->loopTo;
        layer.time += seconds;
        if (to > from && layer.time >= to) layer.time = from + std::fmod(layer.time - from, to - from);
        layer.share = std::min(layer.share + seconds / fade, 1.f);
    }
    const Layer last = _layers.back();
    if (last.share == 1) _layers.erase(_layers.begin(), _layers.end() - 1);
    const bool repeats = last.animation->loopTo > last.animation->loopFrom;
    const bool isOver = _ends || (!repeats && last.time >= last.animation->seconds - fade);
    if (_rest && last.animation != _rest && isOver) Begin(*_rest);
}

void FigureMotion::Pose(Figure& figure) const {
    figure.Rest();
    for (const Layer& layer : _layers) {
        const float soft = layer.share * layer.share * (3 - 2 * layer.share);
        figure.Mix(*layer.animation, std::min(layer.time, layer.animation->seconds), soft * _weights[0],
                   layer.isMirrored);
    }
    if (_added) figure.Add(*_added, _addedTime, _addedShare);
}

}  // namespace engine

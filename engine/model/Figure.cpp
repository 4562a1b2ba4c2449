#include "engine/model/Figure.h"

namespace engine {

namespace {

constexpr float largestStep = 0.3f;  // seconds after which nothing swings any more

// The shortest turn from one direction to the other.
Quat Between(Vec3 from, Vec3 to) {
    const Vec3 axis = glm::cross(from, to);
    const float way = glm::dot(from, to);
    return way < -0.99f ? Quat(1, 0, 0, 0) : glm::normalize(Quat(1 + way, axis.x, axis.y, axis.z));
}

using Kind = Model::Track::Kind;

// A track at one time, between two of its moments.
class Moment {
  public:
    Moment(const Model::Track& track, float seconds) {
        const auto later = std::ranges::upper_bound(track.times, seconds);
        const size_t last = track.times.size() - 1, to = std::min(size_t(later - track.times.begin()), last);
        const size_t from = to > 0 && later != track.times.end() ? to - 1 : to;
        const float length = track.times[to] - track.times[from];
        _way = length > 0 && !track.jumps ? std::clamp((seconds - track.times[from]) / length, 0.f, 1.f) : 0;
        _from = &track.values[from * track.width], _to = &track.values[to * track.width];
    }
    float Value(size_t i) const { return glm::mix(_from[i], _to[i], _way); }
    // Neighbours are near each other: the straight way is as good as the round one.
    Quat Turn() const {
        const Quat from(_from[3], _from[0], _from[1], _from[2]), to(_to[3], _to[0], _to[1], _to[2]);
        return glm::normalize(from * (1 - _way) + to * (glm::dot(from, to) < 0 ? -_way : _way));
    }

  private:
    const float *_from, *_to;
    float _way;
};

}  // namespace

Figure::Figure(ModelPtr model)
    : _model(std::move(model)),
      _pose(_model->bones.size()),
      _turns(_model->bones.size(), Quat(1, 0, 0, 0)),
      _amounts(_model->shapes.size()),
      _places(_model->bones.size(), Mat4(1)),
      _swings(_model->bones.size()),
      _joints(_model->joints.size()),
      _faces(_model->moved.count),
      _reach(_model->bones.size(), -1),
      _corners(_model->corners.size()) {
    for (size_t i = 0; i < _corners.size(); ++i) _corners[i].pattern = _model->patterns[i];
    for (const Model::Corner& corner : _model->corners) {
        const Model::Joint& joint = _model->joints[corner.joints[0]];
        float& reach = _reach[size_t(joint.bone)];
        reach = std::max(reach, glm::length(Vec3(joint.fromMesh * Vec4(corner.place, 1))));
    }
    Rest();
    Settle(1);
    Skin();
    // Everybody stands on the ground, whatever the shoes.
    float ground = std::numeric_limits<float>::max();
    for (const Corner& corner : _corners) ground = std::min(ground, corner.place.y);
    _lift = -ground;
    Settle(1);
}

void Figure::Rest() {
    for (size_t i = 0; i < _pose.size(); ++i) {
        const Model::Bone& bone = _model->bones[i];
        _pose[i] = {bone.place, bone.turn, bone.scale};
    }
}

void Figure::Mix(const Model::Animation& animation, float seconds, float part, bool isMirrored) {
    for (const Model::Track& track : animation.tracks) {
        const Moment moment(track, seconds);
        if (track.kind == Kind::Shapes) {
            for (size_t i = 0; i < track.width; ++i) {
                float& amount = _amounts[size_t(track.target) + i];
                amount = glm::mix(amount, moment.Value(i), part);
            }
            continue;
        }
        Pose& pose = _pose[size_t(isMirrored ? _model->bones[size_t(track.target)].twin : track.target)];
        if (track.kind == Kind::Turn) {
            Quat turn = moment.Turn();
            if (isMirrored) turn.y = -turn.y, turn.z = -turn.z;
            pose.turn = part < 1 ? glm::slerp(pose.turn, turn, part) : turn;
        } else {
            Vec3& target = track.kind == Kind::Place ? pose.place : pose.scale;
            Vec3 value(moment.Value(0), moment.Value(1), moment.Value(2));
            if (isMirrored && track.kind == Kind::Place) value.x = -value.x;
            target = glm::mix(target, value, part);
        }
    }
}

void Figure::Add(const Model::Animation& animation, float seconds, float part) {
    for (const Model::Track& track : animation.tracks) {
        if (track.kind != Kind::Turn) continue;
        const Quat turn = glm::inverse(_model->bones[size_t(track.target)].turn) * Moment(track, seconds).Turn();
        Pose& pose = _pose[size_t(track.target)];
        pose.turn = pose.turn * glm::slerp(Quat(1, 0, 0, 0), turn, part);
    }
}

void Figure::Settle(float seconds) {
    _low = Vec3(std::numeric_limits<float>::max()), _high = -_low;
    const Quat back = glm::quat_cast(glm::mat3(place)), there = glm::inverse(back);
    const Mat4 ground = glm::translate(place, Vec3(0, _lift, 0));
    for (size_t i = 0; i < _places.size(); ++i) {
        const Model::Bone& bone = _model->bones[i];
        const Pose& pose = _pose[i];
        Mat4 matrix = glm::translate(bone.parent < 0 ? ground : _places[size_t(bone.parent)], pose.place);
        matrix *= glm::mat4_cast(pose.turn);
        if (pose.scale != Vec3(1)) matrix = glm::scale(matrix, pose.scale);
        if (_turns[i] != Quat(1, 0, 0, 0)) {
            const Mat4 more = glm::mat4_cast(back * _turns[i] * there);
            for (int k = 0; k < 3; ++k) matrix[k] = more * matrix[k];
        }
        _places[i] = matrix;
        if (bone.swing != Vec2(0)) Follow(i, seconds);
        const float reach = _reach[i] * glm::length(Vec3(matrix[0]));
        if (reach <= 0) continue;  // nothing hangs on it, or it is put away
        _low = glm::min(_low, Vec3(matrix[3]) - reach), _high = glm::max(_high, Vec3(matrix[3]) + reach);
    }
}

// The bone's end hangs on a spring: it lags behind where the pose wants it, and swings out.
void Figure::Follow(size_t index, float seconds) {
    const float back = _model->bones[index].swing.x, rest = _model->bones[index].swing.y;
    Mat4& matrix = _places[index];
    Swing& end = _swings[index];
    const Vec3 joint = matrix[3], goal = matrix * Vec4(_model->bones[index].tail, 1);
    if (seconds > largestStep) {
        end = {goal, Vec3(0)};
        return;
    }
    constexpr float shortStep = 1 / 60.f;
    const int steps = int(std::ceil(seconds / shortStep));
    for (int i = 0; i < steps; ++i) {
        const float step = seconds / float(steps);
        end.speed += (back * (goal - end.place) - rest * end.speed) * step;
        end.place += end.speed * step;
    }
    const Vec3 wanted = goal - joint, way = end.place - joint;
    const float length = glm::length(wanted), far = glm::length(way);
    if (length < 1e-4f || far < 1e-4f) return;
    Quat turn = Between(wanted / length, way / far);
    constexpr float most = 0.5f;  // radians
    if (const float angle = glm::angle(turn); angle > most) turn = glm::angleAxis(most, glm::axis(turn));
    const Mat4 more = glm::mat4_cast(turn);
    for (int k = 0; k < 3; ++k) matrix[k] = more * matrix[k];
    end.place = Vec3(matrix * Vec4(_model->bones[index].tail, 1));
}

void Figure::Approach(size_t shape, float amount, float seconds) {
    constexpr float quick = 28, exact = 0.004f;
    float& now = _amounts[shape];
    now += (amount - now) * std::min(seconds * quick, 1.f);
    if (std::abs(amount - now) < exact) now = amount;
}

float Figure::Shown(size_t shape) const {
    float amount = _amounts[shape];
    for (const Model::Hiding& hiding : _model->hidings)
        if (hiding.hidden == shape) amount *= 1 - std::clamp(_amounts[hiding.shape], 0.f, 1.f);
    return amount;
}

void Figure::MoveFace() {
    const uint32_t first = _model->moved.first;
    for (size_t i = 0; i < _faces.size(); ++i) {
        _faces[i] = _model->corners[first + i].place;
        _corners[first + i].pattern = _model->patterns[first + i];
    }
    for (size_t i = 0; i < _amounts.size(); ++i) {
        if (_amounts[i] == 0) continue;
        const float amount = Shown(i);
        for (const Model::Move& move : _model->shapes[i].moves) {
            _faces[move.corner - first] += move.way * amount;
            _corners[move.corner].pattern += move.pattern * amount;
        }
    }
}

void Figure::Skin() {
    const Vec3 light = glm::normalize(sun);
    for (size_t i = 0; i < _joints.size(); ++i) {
        const Mat4 matrix = _places[size_t(_model->joints[i].bone)] * _model->joints[i].fromMesh;
        std::copy_n(&matrix[0], 4, _joints[i].matrix.begin());
        _joints[i].sun = Vec4(glm::transpose(glm::mat3(matrix)) * light, 0);
    }
    MoveFace();
    const uint32_t firstMoved = _model->moved.first;
    for (size_t i = 0; i < _corners.size(); ++i) {
        const Model::Corner& corner = _model->corners[i];
        Joint mixed = _joints[corner.joints[0]];
        if (corner.weights[0] < 1) {
            for (auto& column : mixed.matrix) column *= corner.weights[0];
            mixed.sun *= corner.weights[0];
            for (size_t k = 1; k < 4 && corner.weights[k] > 0; ++k) {
                const Joint& joint = _joints[corner.joints[k]];
                for (size_t column = 0; column < 4; ++column)
                    mixed.matrix[column] += joint.matrix[column] * corner.weights[k];
                mixed.sun += joint.sun * corner.weights[k];
            }
        }
        const Vec3 from = i - firstMoved < _faces.size() ? _faces[i - firstMoved] : corner.place;
        const auto& [x, y, z, origin] = mixed.matrix;
        _corners[i].place = Vec3(x * from.x + y * from.y + z * from.z + origin);
        _corners[i].light = glm::dot(Vec3(mixed.sun), corner.normal);
    }
}

}  // namespace engine

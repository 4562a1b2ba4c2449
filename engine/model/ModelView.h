// Shows a model in a menu or on a stage.
//
//   <ModelView files="models/koharu.glb, models/koharu_idol.glb" animation="wave" seen="1.1" size="900 1200"/>
//
// Objects below it that are called like a bone or a mesh of the model belong to them: they follow the bone, and a
// ShapedMesh there moves the mesh's shapes.
#pragma once

#include "engine/model/FigureMotion.h"
#include "engine/model/FigurePicture.h"
#include "engine/model/ShapedMesh.h"
#include "engine/render/Pictures.h"
#include "engine/ui/Graphic.h"

namespace engine {

class ModelView : public Graphic {
  public:
    ModelView();

    // Another model; the one before stays until it has arrived. False when it can't be had: the log says why.
    Task<bool> Show(std::vector<std::string> files);
    bool IsShown() const { return _figure != nullptr; }
    // The one before goes in this moment: its last picture, which lies where Shown() says.
    Event<const SpritePtr&> Replaced;

    // None until the model has arrived.
    FigureMotion* Motion() { return _motion ? &*_motion : nullptr; }
    // Turns a bone more than its animation does, in the axes of the figure.
    void Turn(std::string_view bone, const Quat& turn);
    // As if she had stood and looked like this all along: nothing swings, and this frame shows her so.
    void Arrive();
    void SetTurn(float degrees) { _turn = degrees; }
    float NeckHeight() const { return _high; }  // metres above the ground, at rest
    // The part of the rectangle that she fills, in its coordinates; all of it until the model has arrived.
    Box Shown() const;
    // Where something shows, in the coordinates of the rectangle, and how many units a metre has there.
    struct Seen {
        Vec2 place{0};
        float metre = 0;
    };
    // A bone, or what lies beside it along the axes of the figure, metres. The middle of the rectangle until the model has
    // arrived.
    Seen See(std::string_view bone, Vec3 beside = Vec3(0)) const;
    Vec2 WindowPlaceOf(std::string_view bone) const {
        return GetObject().transform.ToWorld(Vec3(See(bone).place, 0));
    }

    FigurePicture::Light light;
    Vec3 sun{0.4f, 0.55f, -0.75f};
    // The last step of drawing: outlines and silhouettes are made there.
    Material finish{"FigureLines"};

    // On a stage with others instead of before an eye of its own: where it stands there, in metres, and the matrix through
    // which the whole rectangle looks, as Camera::GetView makes it. Objects that follow bones are on that stage, too.
    void Stand(const Mat4& place, const Mat4& eye) { _stage = Stage{place, eye}; }
    // How many pixels of the window one unit of the rectangle has, on canvases in the world.
    void SetPixels(float perUnit) { _pixels = perUnit; }
    // She is drawn beyond the rectangle, too: 2 means half its size more on each side. For one that moves with her.
    void SetReach(float times) { _reach = times; }

  private:
    std::vector<std::string> _files;
    std::string _animation = "idle";  // what it comes back to
    std::string _added = "breath";    // to whatever it does
    float _turn = 0;                  // degrees, to its left
    float _seen = 1;                  // metres that fill the rectangle's height
    float _above = 0.32f;             // metres above its neck at which the rectangle ends
    float _rate = 30;                 // pictures a second
    float _sharpness = 1.25f;         // pixels for each one shown; more where a card has time for them
    FIELDS(ModelView, (Graphic), _files, _animation, _added, _turn, _seen, _above, _rate, _sharpness)

    void Wake() override;
    Task<> Start() override;
    bool _wasAsked = false;  // to show something, perhaps before the first frame
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;
    void Build(Mesh& mesh) override;
    TexturePtr GetTexture() const override { return _picture; }

    bool IsItsTurn() const;
    void FindParts();
    void Live(float seconds);
    void Draw();
    float Sharpness() const;
    Mat4 Eye() const;

    // An object that belongs to a part of the model.
    struct Follower {
        Ref<Object> object;
        int bone;
    };
    struct Face {
        Ref<ShapedMesh> mesh;
        size_t first;  // of the model's shapes
    };
    std::shared_ptr<Figure> _figure;
    std::optional<FigureMotion> _motion;
    std::shared_ptr<FigurePicture> _picture;  // as large as she is, not as the rectangle
    Box _shown;                               // where it lies, in shares of the rectangle
    std::vector<Follower> _followers;
    std::vector<Face> _faces;
    struct Stage {
        Mat4 place, eye;
    };
    std::optional<Stage> _stage;
    float _pixels = 0;  // 0: as its canvas says
    float _reach = 1;
    int _neck = -1;
    uint64_t _drawnIn = 0;  // the frame
    float _sinceDrawn = 0, _sinceLived = 0;
    bool _arrives = false;
    float _high = 1.2f;  // where its neck is at rest
};

}  // namespace engine

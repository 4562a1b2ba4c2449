// A picture of a figure, to be shown like any other: it fades as one, and can be drawn less often than the screen.
// It is drawn when somebody looks at it: first its colours, then what follows from how far away each pixel is (lines,
// light from behind, thrown shadows), which costs the same for any model.
#pragma once

#include "engine/model/Figure.h"
#include "engine/render/Program.h"

namespace engine {

class FigurePicture : public Texture {
  public:
    // Has `sharpness` pixels for each one shown: 2 is beautiful, at 1 edges have steps.
    FigurePicture(Vec2 size, float sharpness);
    ~FigurePicture() override;
    float Sharpness() const { return _sharpness; }

    struct Light {
        Color behind{0.35f, 0.3f, 0.35f};  // on the edges
        Vec2 behindFrom{-1, 0.35f};        // in the picture
        Color tint{};                      // of the place, on everything
    };
    // As the figure is now, seen through `matrix`, from x, y, z in space to -1..1. It must stay as it is until the end of
    // the frame. The finish is a material of the shader FigureLines.
    void Show(std::shared_ptr<Figure> figure, const Mat4& matrix, const Light& light,
              const Material& finish = Material("FigureLines"));
    // The part of the picture that is filled, 0..1 from the lower left. The rest is empty.
    Box Area() const { return _area; }
    // The same for a picture that isn't there yet and reaches so many times as far.
    static Box AreaOf(const Figure& figure, const Mat4& matrix, float reach = 1);

    unsigned Handle() const override;

  private:
    // What is drawn first: the colours, or how far away they are.
    class Layer : public Texture {
      public:
        Layer(Vec2 size, unsigned format);
        unsigned Handle() const override;

      private:
        unsigned _format;
    };
    void Make() const;
    void MakeBuffers() const;
    void DrawColors() const;
    void DrawLines() const;
    float Distance() const;    // from the eye, in metres
    float Centimetre() const;  // in pixels

    float _sharpness;
    std::shared_ptr<Figure> _figure;
    Mat4 _matrix{1};
    Light _light;
    Box _area;
    mutable bool _isNew = false;  // not drawn yet

    mutable std::vector<Material> _materials;  // of the model's parts
    mutable Material _finish;
    std::shared_ptr<Layer> _colors, _depth, _mask;
    mutable unsigned _colorsFramebuffer = 0, _framebuffer = 0;
    mutable unsigned _vertexArray = 0, _corners = 0, _paints = 0, _triangles = 0;
    mutable const Model* _model = nullptr;  // whose corners the buffers hold
};

}  // namespace engine

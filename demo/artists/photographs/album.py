"""The photographs: one row is one picture.

  who       artists; the first one is what the camera looks at
  place     one of places/sets.py in one of its lights
  view      where the camera stands round the first artist (turn) and how high (up), both in degrees; the height above the ground
            that it looks at; how many centimetres the picture shows there; how many degrees it shows (fov); roll; shift aside
  key       the main light, degrees beside and above the camera; light: other fields of a Light
  air       what floats there: kind, number, colours, size, how many of them close to the lens
  tint      colour of the shadows; fall: how much darker it is further away from the faces
  set       things of the place that are there for this picture; front: the same before the people; without: what is in the way
  back      the same, only seen in mirrors; mirrors: where a mirror behind the people is, where the one that faces it, and how
            many people there are then altogether
  near      whether the place's own things stand right before the lens
  animals   cats: colours and how they are, where, turn
  weather   other fields of the light's row; blur: how unclear far, middle and near are
"""


def artist(name, wears, pose, face, at, turn=0, **change):
    """at: where on the ground. change: of the pose; and `colours` of the dress, `extra` things on the head, `looks`: where to, from
    the chin; else into the camera."""
    return dict(name=name, wears=wears, pose=pose, face=face, at=at, turn=turn, **change)


BEATS_TIME = ((17, -13, 15), (0.9, -1, -0.3), (0.05, 1, 0.25), (-0.7, 0, 0.4), 'point', 4)  # a hand
AT_HIS_LIPS = ((3.4, -13, 15.5), (1, -0.5, 0), (-0.72, 0.62, 0.1), (-0.5, -0.3, -0.8), 'grip', 8)  # seen from his right
PARTY = ('#FF5C8A', '#FFC43D', '#ffffff', '#7ce8e0')
WARM, PINK, BLUE, TEAL = (
    ('#ffc070', '#ff90a0'),
    ('#ff9ad0', '#ffd890', '#b0a0ff'),
    ('#8ab8ff', '#c0e4ff'),
    ('#7ce8e0', '#8a9aff', '#ff7ad9'),
)
SPARKS = ('#ffb050', '#ff7a40', '#ffe0a0')
EVENING = dict(rim=(1.0, 0.66, 0.36), rim2=(0.9, 0.5, 0.4), rim_width=0.004)
KOHARU, NOA, RIKU = (
    ('#ff8fb6', '#ffffff', '#FF5C8A'),
    ('#fff2c8', '#FF6B97', '#FFB52E'),
    ('#F2B030', '#F4FBF6', '#2BAA83'),
)

CARDS = dict(
    # ---- Koharu
    card_001=dict(  # the bus leaves; she waves until it is back
        place='bus/sunset',
        who=[artist('koharu', 'school', 'wave', 'happy', at=(24, 0, 104), turn=-4, hair=(16, 0), sway=(8, 0))],
        view=dict(turn=-18, up=-3, height=116, shown=100, roll=5, aside=2, fov=44),
        key=(30, 28),
        light=EVENING,
        air=[('lights', 20, WARM, 0.010, 1), ('petals', 16, ('#ffb0c8', '#ffd8c0'), 0.012, 2)],
        tint='#b06080',
    ),
    card_002=dict(  # seen from the front row
        place='hall/show',
        who=[artist('koharu', 'idol', 'offer', 'happy', at=(0, 0, 40), turn=6, hair=(-8, 0))],
        view=dict(turn=-12, up=-13, height=110, shown=108, roll=7, aside=8, fov=52),
        key=(20, 18),
        air=[('lights', 24, PINK, 0.014, 2), ('confetti', 60, PARTY, 0.010, 4)],
        tint='#9060c0',
    ),
    card_003=dict(
        place='roof/dawn',
        who=[artist('koharu', 'idol', 'mic', 'sing', at=(0, 0, 60), turn=-22, hair=(22, 0), sway=(12, 0))],
        view=dict(turn=22, up=-4, height=112, shown=112, roll=5, aside=-4, fov=42),
        key=(-26, 26),
        light=dict(rim=(1.0, 0.74, 0.6), rim2=(1.0, 0.6, 0.6), rim_width=0.004),
        air=[('petals', 40, ('#ffd0dc', '#fff0e4'), 0.012, 4), ('lights', 20, WARM, 0.008, 1)],
        tint='#9080d0',
    ),
    card_004=dict(
        place='stage/show',
        who=[artist('koharu', 'idol', 'heart', 'joy', at=(0, 0, 90), turn=6, colours=KOHARU, hair=(10, 0))],
        view=dict(turn=-10, up=6, height=119, shown=86, roll=-6, aside=2, fov=36),
        key=(24, 30),
        air=[
            ('lights', 24, PINK, 0.014, 1),
            ('hearts', 26, ('#ff8ab0', '#ffd0e0', '#ff5c8a'), 0.016, 3),
            ('confetti', 90, PARTY, 0.011, 4),
        ],
        tint='#a060c0',
    ),
    # ---- Noa
    card_005=dict(  # is this your coin?
        place='bus/day',
        who=[artist('noa', 'everyday', 'coin', 'wink', at=(4, 0, 96), turn=4, hair=(3, -9))],
        view=dict(turn=-10, up=2, height=116, shown=80, roll=6, aside=-4, fov=44),
        key=(24, 34),
        air=[('sparkle', 9, ('#ffffff', '#fff0a0'), 0.016, 0), ('petals', 12, ('#ffe0a0', '#ffffff'), 0.012, 2)],
        tint='#7090e0',
    ),
    card_006=dict(
        place='corridor/tubes',
        who=[artist('noa', 'idol', 'hush', 'sly', at=(-6, 0, 70), turn=10)],
        view=dict(turn=-16, up=6, height=117, shown=72, roll=-9, aside=3, fov=40),
        key=(20, 26),
        air=[('lights', 20, PINK, 0.012, 2)],
        tint='#6070b0',
    ),
    card_007=dict(  # over the roofs
        place='roof/night',
        who=[
            artist(
                'noa',
                'idol',
                'jump',
                'joy',
                at=(0, 34, 40),
                turn=-8,
                hair=(-10, 16),
                colours=('#7A8AF0', '#F2F0FF', '#FFC43D'),
            )
        ],
        view=dict(turn=6, up=-5, height=108, shown=156, roll=-8, fov=52),
        key=(8, 14),
        light=dict(rim=(0.8, 0.85, 1.1), rim2=(0.9, 0.7, 1.0), rim_width=0.004),
        air=[('stars', 46, ('#ffe890', '#ffffff', '#9ac0ff'), 0.012, 4), ('lights', 20, PINK, 0.008, 1)],
        tint='#4050c0',
        fall=0.4,
    ),
    card_008=dict(  # three is a parade
        place='neon/day',
        who=[
            artist('noa', 'idol', 'sky', 'happy', at=(0, 0, 100), colours=NOA, extra=('crown',), hair=(10, 0)),
            artist('koharu', 'idol', 'cheer', 'joy', at=(-48, 0, 20), turn=10),
            artist('riku', 'idol_boy', 'jump', 'joy', at=(50, 16, 10), turn=-10),
        ],
        view=dict(turn=4, up=-5, height=112, shown=128, roll=4, aside=2, fov=46),
        key=(18, 34),
        air=[('confetti', 130, PARTY, 0.010, 5)],
        tint='#7080e0',
        fall=0.5,
    ),
    # ---- Riku
    card_009=dict(  # try ninety-four
        place='mirrors/morning',
        who=[artist('riku', 'everyday', 'step', 'happy', at=(6, 0, 66), turn=-6, hair=(14, 0))],
        view=dict(turn=12, up=-9, height=96, shown=138, roll=-7, aside=2, fov=54),
        key=(18, 34),
        air=[('lights', 20, ('#fff0d0',), 0.006, 1)],
        tint='#90a0d0',
        fall=0.3,
    ),
    card_010=dict(
        place='gala/show',
        who=[artist('riku', 'idol_boy', 'march', 'happy', at=(0, 0, 60), turn=2)],
        view=dict(turn=-22, up=-8, height=96, shown=150, roll=7, aside=4, fov=50),
        key=(26, 26),
        air=[('lights', 24, PINK, 0.010, 1), ('confetti', 70, ('#2BAA83', '#FFC43D', '#ffffff'), 0.010, 4)],
        tint='#7050c0',
        fall=0.5,
    ),
    card_011=dict(
        place='neon/neon',
        who=[
            artist('riku', 'tech', 'dance', 'wink', at=(0, 0, 80), turn=14, colours=('#F0FFF6', '#1E5A50', '#3CE090'))
        ],
        view=dict(turn=-16, up=-10, height=100, shown=146, roll=9, fov=56),
        key=(22, 28),
        light=dict(rim=(0.4, 1.1, 0.8), rim2=(1.0, 0.5, 0.9), rim_width=0.004),
        air=[('lights', 34, ('#5cf0a8', '#7ce8e0', '#ffe890'), 0.012, 3)],
        tint='#208070',
        fall=0.4,
    ),
    card_012=dict(
        place='hall/show',
        who=[artist('riku', 'idol_boy', 'jump', 'joy', at=(0, 42, 30), turn=10, colours=RIKU, head=(6, 2, -7))],
        view=dict(turn=-14, up=-5, height=121, shown=124, roll=10, fov=56),
        key=(6, 8),
        light=dict(rim=(0.7, 1.0, 0.9), rim2=(1.0, 0.7, 0.9), rim_width=0.004),
        air=[
            ('lights', 24, PINK, 0.010, 2),
            ('shards', 40, ('#5cf0c0', '#ff8ad0', '#ffe070', '#8ab0ff'), 0.016, 4),
            ('confetti', 60, PARTY, 0.009, 3),
        ],
        tint='#6050c0',
        fall=0.4,
    ),
    # ---- Reika
    card_013=dict(  # before noon: a bar is a room with chairs
        place='cafe/gold',
        who=[artist('reika', 'everyday', 'letter', 'sing', at=(-20, 0, 50), turn=12, hair=(4, -9), R=BEATS_TIME)],
        view=dict(turn=-14, up=3, height=122, shown=92, roll=3, aside=3, fov=40),
        key=(-14, 34),
        air=[('lights', 26, ('#ffe0a8',), 0.005, 2)],
        tint='#a06080',
    ),
    card_014=dict(  # the voice of line 7
        place='tram/lamps',
        who=[
            artist(
                'reika',
                'lounge_skirt',
                'strap',
                'croon',
                at=(0, 0, 60),
                turn=10,
                colours=('#7A3A78', '#3A2456', '#E8B76A'),
            )
        ],
        view=dict(turn=-12, up=-3, height=126, shown=104, roll=-5, aside=2, fov=46),
        key=(26, 28),
        air=[('lights', 26, ('#ffd890', '#ff9ac0'), 0.010, 2)],
        tint='#704080',
    ),
    card_015=dict(
        place='roof/night',
        who=[artist('reika', 'gown', 'letter', 'soft', at=(0, 0, 40), turn=-16, hair=(18, 0), sway=(8, 0))],
        view=dict(turn=16, up=-6, height=112, shown=124, roll=4, aside=-2, fov=44),
        key=(12, 34),
        light=dict(rim=(0.85, 0.85, 1.15), rim2=(1.0, 0.6, 0.8), rim_width=0.004),
        air=[('petals', 34, ('#d890d0', '#ffc8e0'), 0.012, 4), ('lights', 20, ('#ffd98a', '#c0a0ff'), 0.008, 1)],
        tint='#5040a0',
        fall=0.6,
    ),
    card_016=dict(  # the room is one person
        place='cafe/velvet',
        without=('piano', 'stand'),
        set=[('piano', (86, 0, -59), -62)],
        who=[
            artist(
                'reika',
                'gown',
                'offer',
                'croon',
                at=(-12, 0, 60),
                turn=10,
                L=((20, -28, 22), (1, -0.6, -0.3), (0.35, 0.1, 1), (-0.1, 1, 0.1), 'open', 2),
            ),
            artist('sei', 'evening', 'piano', 'dream', at=(42, 4, -34), turn=118),
        ],
        view=dict(turn=-6, up=0, height=122, shown=116, roll=-5, aside=10, fov=44),
        key=(16, 34),
        air=[('lights', 34, ('#ff9ad0', '#ffc080', '#c080ff'), 0.012, 3), ('notes', 7, ('#ffe0b0',), 0.028, 0)],
        tint='#80409a',
        fall=0.6,
    ),
    # ---- Sei
    card_017=dict(
        place='cafe/gold',
        without=('piano', 'stand'),
        set=[('piano', (38, 0, 33), -62)],
        who=[
            artist(
                'sei',
                'lounge',
                'piano',
                'soft',
                at=(-8, 4, 60),
                turn=112,
                colours=('#5A6694', '#2E3350', '#C9A06A'),
                chest=(4, -24, -3),
                head=(6, -42, 7),
                L=((10, -29, 31), (1, -0.1, -0.6), (-0.4, -0.12, 1), (0, -1, -0.1), 'keys'),
            )
        ],
        view=dict(turn=-8, up=6, height=102, shown=94, roll=-4, aside=11, fov=42),
        key=(36, 30),
        air=[('lights', 26, ('#ffe8c0',), 0.005, 2), ('notes', 5, ('#fff0d0',), 0.024, 0)],
        tint='#806080',
    ),
    card_018=dict(
        place='tram/rain',
        who=[artist('sei', 'everyday', 'cheek', 'soft', at=(-62, 8, 40), turn=64, looks=(-60, 2, 40))],
        view=dict(turn=42, up=2, height=104, shown=84, roll=3, aside=6, fov=42),
        key=(-30, 26),
        weather=dict(outside=400, wet=0),
        air=[('lights', 20, BLUE, 0.010, 1)],
        tint='#5068a0',
    ),
    card_019=dict(
        place='neon/night',
        who=[artist('sei', 'evening', 'bow', 'soft', at=(0, 0, 70), turn=10)],
        view=dict(turn=-14, up=-10, height=124, shown=118, roll=5, aside=6, fov=50),
        key=(24, 30),
        light=dict(rim=(0.6, 0.8, 1.15), rim2=(1.0, 0.8, 0.6), rim_width=0.004),
        air=[('lights', 30, ('#8ab8ff', '#ffe0a0'), 0.012, 2), ('notes', 6, ('#c0d8ff',), 0.030, 0)],
        tint='#3050a0',
        fall=0.5,
    ),
    card_020=dict(  # a hair off, so that he knows the house
        place='roof/night',
        set=[('piano', (43, 0, 24), -62)],
        who=[
            artist(
                'sei',
                'evening',
                'piano',
                'dream',
                at=(0, 4, 50),
                turn=104,
                colours=('#c8d4f0', '#f2f4fc', '#E8C87A'),
                chest=(0, -20, -3),
                head=(-4, -34, 7),
                hair=(-12, 0),
            )
        ],
        view=dict(turn=-10, up=-6, height=103, shown=104, roll=5, aside=8, fov=46),
        key=(36, 30),
        light=dict(rim=(0.85, 0.9, 1.2), rim2=(0.7, 0.7, 1.1), rim_width=0.004),
        air=[('petals', 34, ('#e8ecff', '#b8c8ff'), 0.012, 4), ('notes', 7, ('#dce6ff',), 0.028, 0)],
        tint='#4058b0',
        fall=0.5,
    ),
    # ---- Towa
    card_021=dict(
        place='cafe/gold',
        who=[artist('towa', 'lounge', 'sax', 'dream', at=(10, 0, 60), turn=14)],
        view=dict(turn=-18, up=0, height=112, shown=100, roll=5, aside=2, fov=42),
        key=(-26, 30),
        air=[('lights', 24, ('#ffd890',), 0.006, 2), ('notes', 8, ('#fff0c8',), 0.030, 0)],
        tint='#a06850',
    ),
    card_022=dict(  # the Treasurer reports
        place='bus/sunset',
        who=[
            artist(
                'towa',
                'everyday',
                'crouch',
                'happy',
                at=(0, 0, 90),
                turn=24,
                looks=(34, -60, 50),
                footL=((8, 0, 8), (0.35, 0.9, 1), 18, 8),
                footR=((8, 0, 2), (0.35, 0.6, 1), 18, 20),
            )
        ],
        view=dict(turn=-2, up=12, height=62, shown=126, roll=-3, aside=15, fov=44),
        key=(-26, 36),
        light=EVENING,
        animals=[
            ('cat', ('#f2b070', '#fff2e0'), (36, 0, 116), -56),
            ('cat', ('#f4eee8', '#ffffff', 0.9), (58, 0, 92), -70),
        ],
        air=[('leaves', 18, ('#f0a040', '#e06a30', '#ffd070'), 0.014, 3)],
        tint='#b06060',
        fall=0.6,
    ),
    card_023=dict(
        place='roof/sunset',
        who=[artist('towa', 'school', 'saxseat', 'dream', at=(4, 0, 90), turn=-8)],
        view=dict(turn=-12, up=0, height=86, shown=140, roll=-4, aside=4, fov=38),
        key=(-40, 30),
        light=EVENING,
        set=[('case', (16, 0, 78), 0, dict(w=92, h=37, d=30))],
        animals=[
            ('cat', ('#f4eee8', '#ffffff', 0.95), (45, 37, 78), -32),
            ('cat', ('#f2b070', '#fff2e0'), (36, 0, 110), -48),
            ('cat', ('#5a5468', '#f0e8f0', 0.9), (-36, 0, 104), 40),
        ],
        air=[('lights', 26, WARM, 0.008, 2), ('notes', 8, ('#fff0c8',), 0.035, 0)],
        tint='#c07080',
        near=True,
    ),
    card_024=dict(
        place='stage/show',
        who=[
            artist(
                'towa',
                'evening',
                'sax',
                'dream',
                at=(0, 0, 70),
                turn=-16,
                colours=('#C8842A', '#5A2A1C', '#FFE09A'),
                hair=(10, 0),
            )
        ],
        view=dict(turn=18, up=-12, height=112, shown=122, roll=8, aside=-3, fov=50),
        key=(-22, 28),
        light=dict(rim=(1.15, 0.85, 0.4), rim2=(1.1, 0.7, 0.4), rim_width=0.004),
        air=[('lights', 40, ('#ffd070', '#ffb050'), 0.012, 4), ('stars', 26, ('#ffe8a0', '#ffffff'), 0.010, 2)],
        tint='#a06030',
        fall=0.5,
    ),
    # ---- Ren
    card_025=dict(  # nine seconds
        place='workshop/gold',
        who=[artist('ren', 'school', 'strings', 'grin', at=(10, 0, 80), turn=20)],
        view=dict(turn=14, up=4, height=88, shown=108, roll=-4, aside=3, fov=42),
        key=(-22, 26),
        air=[('lights', 40, WARM, 0.005, 2)],
        tint='#a05040',
    ),
    card_026=dict(
        place='stage/tubes',
        who=[artist('ren', 'rock_boy', 'shout', 'shout', at=(0, 0, 50), turn=10, R=AT_HIS_LIPS)],
        view=dict(turn=-26, up=-7, height=126, shown=88, roll=9, aside=4, fov=46),
        key=(22, 24),
        air=[('lights', 20, ('#ffffff', '#ff9a80'), 0.010, 2)],
        tint='#705080',
    ),
    card_027=dict(
        place='roof/sunset',
        who=[artist('ren', 'rock_boy', 'strum', 'grin', at=(0, 0, 60), turn=-20, hair=(26, 4), sway=(8, 0))],
        view=dict(turn=20, up=-14, height=120, shown=134, roll=-10, aside=2, fov=50),
        key=(-28, 26),
        light=dict(rim=(1.2, 0.6, 0.3), rim2=(1.2, 0.5, 0.3), rim_width=0.005),
        air=[('lights', 50, SPARKS, 0.005, 4), ('leaves', 20, ('#e04030', '#ff9050'), 0.012, 4)],
        tint='#b04040',
        fall=0.5,
    ),
    card_028=dict(  # all three
        place='stage/show',
        who=[
            artist('ren', 'rock_boy', 'guitar', 'shout', at=(0, 0, 96), turn=6, hair=(-18, 0)),
            artist('yuzu', 'rock', 'guitar', 'cool', at=(-53, 0, 38), turn=20, hair=(16, 0)),
            artist('itsuki', 'rock_boy', 'sticks', 'grin', at=(47, 0, 26), turn=-16),
        ],
        view=dict(turn=-4, up=-12, height=120, shown=140, roll=-6, aside=1, fov=50),
        key=(20, 26),
        light=dict(rim=(1.2, 0.45, 0.35), rim2=(1.2, 0.7, 0.3), rim_width=0.005),
        air=[('lights', 60, SPARKS, 0.006, 5)],
        tint='#a03048',
        fall=0.6,
    ),
    # ---- Itsuki
    card_029=dict(
        place='workshop/morning',
        who=[
            artist(
                'itsuki', 'everyday', 'count', 'grin', at=(0, 0, 80), turn=16, colours=('#5878b0', '#22242E', '#E2412E')
            )
        ],
        view=dict(turn=-8, up=-6, height=106, shown=112, roll=-8, fov=48),
        key=(26, 34),
        air=[('lights', 24, ('#fff0d8',), 0.005, 1)],
        tint='#7080a8',
    ),
    card_030=dict(
        place='corridor/tubes',
        who=[artist('itsuki', 'rock_boy', 'snack', 'soft', at=(-6, 0, 80), turn=-12)],
        view=dict(turn=12, up=4, height=98, shown=92, roll=-4, fov=42),
        key=(-22, 28),
        air=[('lights', 18, ('#ffb0d0', '#c0d8ff'), 0.010, 2)],
        tint='#6070b0',
    ),
    card_031=dict(  # from the drummer's side of the thunder
        place='gala/show',
        set=[('drums', (104, 0, -44), -34)],
        who=[artist('itsuki', 'rock_boy', 'drum', 'shout', at=(0, 0, 46), colours=('#2A3A6A', '#161C30', '#FFD23D'))],
        view=dict(turn=-14, up=-4, height=100, shown=116, roll=-8, aside=4, fov=48),
        key=(24, 28),
        light=dict(rim=(0.7, 0.85, 1.3), rim2=(1.2, 0.9, 0.4), rim_width=0.005),
        air=[('lights', 40, ('#8ab8ff', '#ffe070'), 0.007, 3)],
        tint='#3048a0',
        fall=0.5,
    ),
    card_032=dict(
        place='roof/rain',
        who=[
            artist(
                'itsuki',
                'rock_boy',
                'sticks',
                'grin',
                at=(0, 0, 60),
                turn=14,
                colours=('#C8D2E4', '#2a3046', '#4AB8FF'),
                hair=(-16, 0),
            )
        ],
        view=dict(turn=-18, up=-12, height=122, shown=120, roll=8, aside=9, fov=48),
        key=(26, 26),
        light=dict(rim=(0.85, 1.0, 1.3), rim2=(0.7, 0.9, 1.3), rim_width=0.005),
        air=[('lights', 20, BLUE, 0.012, 3), ('rain', 120, ('#e0f0ff',), 0.010, 6)],
        tint='#4068a8',
        fall=0.5,
    ),
    # ---- Yuzu
    card_033=dict(
        place='tram/morning',
        who=[
            artist(
                'yuzu',
                'everyday',
                'phones',
                'dream',
                at=(0, 0, 60),
                turn=-10,
                extra=('headphones',),
                colours=('#8A68D0', '#17141F', '#FFD23D'),
            )
        ],
        view=dict(turn=14, up=2, height=116, shown=88, roll=-5, fov=42),
        key=(-24, 32),
        air=[('lights', 20, ('#fff0c0',), 0.007, 1), ('notes', 5, ('#ffd23d',), 0.026, 0)],
        tint='#7070a0',
    ),
    card_034=dict(  # a meeting
        place='roof/day',
        who=[artist('yuzu', 'school', 'strings', 'soft', at=(0, 0, 80), turn=10, looks=(44, -60, 60))],
        view=dict(turn=-8, up=7, height=76, shown=118, roll=4, aside=12, fov=42),
        key=(26, 36),
        animals=[
            ('cat', ('#4a4458', '#e8e0f0'), (36, 0, 100), -50),
            ('cat', ('#f4eee8', '#ffffff', 0.95), (50, 0, 72), -66),
            ('cat', ('#f2b070', '#fff2e0', 0.9), (-34, 0, 106), 40),
        ],
        air=[('notes', 6, ('#ffd23d',), 0.026, 0)],
        tint='#7080c0',
        fall=0.5,
    ),
    card_035=dict(
        place='roof/night',
        who=[
            artist(
                'yuzu',
                'rock',
                'guitar',
                'cool',
                at=(0, 0, 50),
                turn=-18,
                colours=('#3A2A5A', '#0F0C18', '#C98AFF'),
                hair=(20, 0),
            )
        ],
        view=dict(turn=18, up=-10, height=106, shown=116, roll=8, aside=2, fov=46),
        key=(-24, 28),
        light=dict(rim=(0.8, 0.65, 1.25), rim2=(0.9, 0.6, 1.2), rim_width=0.004),
        air=[('feathers', 22, ('#2a2240', '#4a3a6a', '#1a1428'), 0.020, 4), ('lights', 20, ('#c98aff',), 0.007, 1)],
        tint='#5038a0',
        fall=0.5,
    ),
    card_036=dict(
        place='workshop/four',
        who=[artist('yuzu', 'rock', 'guitar', 'happy', at=(0, 0, 70), turn=14, hair=(-14, 0))],
        view=dict(turn=-16, up=-6, height=112, shown=104, roll=-9, aside=10, fov=44),
        key=(24, 28),
        light=dict(rim=(1.3, 1.0, 0.3), rim2=(1.3, 1.0, 0.35), rim_width=0.005),
        air=[('stars', 40, ('#fff0a0', '#ffd23d'), 0.010, 3), ('lights', 50, ('#ffe070', '#ffffff'), 0.005, 3)],
        tint='#5048a0',
        fall=0.6,
    ),
    # ---- Shizuku
    card_037=dict(
        place='bus/rain',
        who=[artist('shizuku', 'everyday', 'umbrella', 'soft', at=(10, 0, 110), turn=4)],
        view=dict(turn=-14, up=-4, height=130, shown=116, roll=6, aside=3, fov=44),
        key=(20, 30),
        air=[('lights', 12, ('#bcd8ff', '#ffe0b0'), 0.014, 1)],
        tint='#5070b0',
    ),
    card_038=dict(
        place='bus/night',
        who=[
            artist(
                'shizuku', 'tech_skirt', 'listen', 'dream', at=(0, 0, 96), turn=10, extra=('headphones',), L=BEATS_TIME
            )
        ],
        view=dict(turn=-18, up=0, height=112, shown=106, roll=-4, aside=-4, fov=42),
        key=(26, 28),
        light=dict(rim=(0.5, 0.8, 1.2), rim2=(1.0, 0.85, 0.6), rim_width=0.004),
        air=[('lights', 24, BLUE, 0.010, 2), ('notes', 5, ('#9cf0ff',), 0.026, 0)],
        tint='#3058b0',
    ),
    card_039=dict(
        place='stage/show',
        who=[
            artist(
                'shizuku',
                'tech_skirt',
                'mic',
                'sing',
                at=(0, 0, 70),
                turn=-18,
                hair=(22, 0),
                sway=(8, 0),
                L=((24, 7, 8), (1, -0.5, -0.4), (0.4, 0.9, 0.2), (-0.2, 0.2, 1), 'open', 14),
            )
        ],
        view=dict(turn=20, up=-6, height=112, shown=116, roll=7, aside=-2, fov=44),
        key=(-24, 28),
        light=dict(rim=(0.4, 0.9, 1.3), rim2=(0.6, 0.7, 1.3), rim_width=0.004),
        air=[('lights', 30, ('#5ac8ff', '#7ae8ff'), 0.014, 3), ('bubbles', 30, ('#b0f0ff', '#d0d8ff'), 0.016, 4)],
        tint='#2860c0',
        fall=0.5,
    ),
    card_040=dict(
        place='neon/rain',
        who=[
            artist(
                'shizuku',
                'idol',
                'offer',
                'happy',
                at=(0, 0, 80),
                turn=10,
                colours=('#3AB0F0', '#E8F8FF', '#B8A0FF'),
                hair=(-24, 0),
                sway=(-8, 0),
            ),
            artist('io', 'idol', 'wide', 'dream', at=(40, 0, 16), turn=-8, colours=('#8A6AE8', '#F4ECFF', '#FF9AE0')),
        ],
        view=dict(turn=-8, up=-2, height=114, shown=120, roll=6, aside=13, fov=44),
        key=(22, 28),
        light=dict(rim=(0.5, 0.9, 1.3), rim2=(0.9, 0.6, 1.2), rim_width=0.004),
        air=[('lights', 30, ('#7ae8ff', '#b09aff'), 0.014, 2), ('bubbles', 44, ('#c8f4ff', '#e0d8ff'), 0.018, 5)],
        tint='#3058c0',
        fall=0.6,
    ),
    # ---- Nagi
    card_041=dict(
        place='studio/sunset',
        who=[artist('nagi', 'tech', 'think', 'soft', at=(-30, 0, -40), turn=10, looks=(60, -10, 20))],
        view=dict(turn=-20, up=3, height=124, shown=88, roll=4, aside=-3, fov=40),
        key=(28, 26),
        air=[('lights', 24, TEAL, 0.010, 1)],
        tint='#6050b0',
    ),
    card_042=dict(
        place='corridor/night',
        who=[
            artist(
                'nagi', 'everyday', 'cup', 'grin', at=(0, 0, 90), turn=-10, colours=('#5a78e8', '#101A3C', '#7CE8E0')
            )
        ],
        view=dict(turn=12, up=4, height=96, shown=94, roll=-3, fov=42),
        key=(-26, 28),
        air=[('lights', 20, ('#7CE8A0', '#ff9ac0'), 0.012, 2)],
        tint='#405890',
    ),
    card_043=dict(
        place='neon/neon',
        who=[artist('nagi', 'tech', 'reach', 'grin', at=(0, 0, 90), turn=10, hair=(10, 0))],
        view=dict(turn=6, up=-3, height=125, shown=92, roll=11, aside=-3, fov=60),
        key=(-24, 30),
        air=[('lights', 30, TEAL, 0.012, 2), ('shards', 16, ('#7ce8e0', '#ff7ad9'), 0.010, 2)],
        tint='#5040c0',
        near=True,
    ),
    card_044=dict(
        place='roof/aurora',
        who=[
            artist(
                'nagi',
                'tech',
                'wide',
                'happy',
                at=(0, 0, 40),
                turn=-12,
                colours=('#1A5A7A', '#0A1F3A', '#7CFFE0'),
                hair=(16, 0),
                head=(4, 0, 8),
            )
        ],
        view=dict(turn=12, up=-5, height=114, shown=142, roll=6, aside=3, fov=50),
        key=(-22, 28),
        light=dict(rim=(0.4, 1.2, 0.95), rim2=(0.7, 0.6, 1.2), lit=(1.06, 0.98, 1.0), rim_width=0.004),
        air=[('lights', 40, ('#7cffe0', '#9a7aff'), 0.007, 3), ('stars', 20, ('#ffffff', '#b0ffe8'), 0.008, 1)],
        tint='#205888',
        fall=0.5,
    ),
    # ---- Io
    card_045=dict(
        place='studio/four',
        who=[artist('io', 'everyday', 'cup', 'soft', at=(-20, 0, -30), turn=6)],
        view=dict(turn=-18, up=4, height=88, shown=84, roll=3, fov=40),
        key=(28, 26),
        air=[('lights', 26, TEAL, 0.012, 2)],
        tint='#4050c0',
    ),
    card_046=dict(
        place='tram/night',
        who=[artist('io', 'tech_skirt', 'cheek', 'soft', at=(62, 6, 40), turn=-64, looks=(60, 14, 30))],
        view=dict(turn=-44, up=3, height=92, shown=82, roll=-3, aside=-1, fov=42),
        key=(30, 26),
        light=dict(rim=(0.8, 0.85, 1.2), rim_width=0.004),
        air=[('lights', 22, ('#fff0c0', '#9ab0ff'), 0.010, 2)],
        tint='#4048a0',
    ),
    card_047=dict(
        place='studio/four',
        who=[artist('io', 'tech_skirt', 'phones', 'wink', at=(-10, 0, -60), head=(1, 2, 10))],
        view=dict(turn=-24, up=2, height=128, shown=68, roll=5, fov=34),
        key=(30, 26),
        air=[('lights', 26, TEAL, 0.014, 2)],
        tint='#4050c0',
    ),
    card_048=dict(
        place='stage/show',
        who=[
            artist(
                'io',
                'tech_skirt',
                'sky',
                'happy',
                at=(0, 0, 74),
                turn=-6,
                colours=('#8A4AE8', '#1E1450', '#FF8AD8'),
                hair=(10, 0),
            ),
            artist('nagi', 'tech', 'fist', 'joy', at=(40, 0, 18), turn=-16),
        ],
        view=dict(turn=12, up=-8, height=118, shown=128, roll=-7, aside=16, fov=48),
        key=(-20, 28),
        light=dict(rim=(1.0, 0.6, 1.2), rim2=(0.6, 0.7, 1.3), rim_width=0.004),
        air=[
            ('lights', 40, ('#c08aff', '#ff8ad8', '#8ab0ff'), 0.012, 4),
            ('confetti', 60, ('#c08aff', '#ff8ad8', '#ffffff'), 0.009, 3),
        ],
        tint='#6040c0',
        fall=0.6,
    ),
)

GLOW = [
    ('lights', 40, PINK, 0.006, 0),
    ('confetti', 160, ('#FF5C8A', '#FFC43D', '#27C4F4', '#9B6BFF', '#ffffff'), 0.005, 3),
]
BAND = dict(rim=(1.2, 0.45, 0.35), rim2=(1.2, 0.7, 0.3), rim_width=0.005)
COOL = dict(rim=(0.5, 0.8, 1.25), rim2=(1.0, 0.6, 1.1), rim_width=0.005)


def group(place, who, view, size, air=(), tint='#7050c0', key=(16, 28), **k):
    return dict(place=place, who=who, view=view, size=size, air=list(air), tint=tint, key=key, fall=0.5, **k)


# Pictures with people that a story shows as a place (FileType Place); wide: what differs in wide windows. In the dance room
# all walls are mirrors.
BETWEEN_MIRRORS = dict(
    place='mirrors/morning',
    without=('speaker', 'plant', 'stool', 'case', 'bunting'),
    back=[('looking_glass', (0, 0, 0), 180)],
    mirrors=(-277, 0, 11),
    key=(16, 28),
    tint='#90a0d0',
    fall=0.3,
    blur=(0.001, 0.001, 0.002),
)
MOMENTS = {
    'bus/foot': dict(
        place='bus/day',
        without=('stop', 'shelter', 'pendant', 'bush', 'streetlamp'),
        set=[('bus', (156, 0, 60), -90)],
        who=[
            artist(
                'koharu',
                'school',
                'offer',
                'sing',
                at=(112, 0, 66),
                turn=-14,
                footL=((38, 26, 2), (0.7, 0, 1), 34, 0),
                looks=(-60, 60, 60),
            ),
            artist('riku', 'school', 'think', 'soft', at=(76, 0, 22), turn=30, looks=(60, -110, 40)),
        ],
        view=dict(turn=-42, up=4, height=56, shown=266, fov=40, aside=-10),
        wide=dict(turn=-42, up=4, height=70, shown=216, fov=36, aside=-10),
        key=(20, 30),
        tint='#7090e0',
        fall=0.3,
        blur=(0.002, 0.001, 0.002),
    ),
    'mirrors/eleven': dict(
        BETWEEN_MIRRORS,
        who=[
            artist('riku', 'school', 'wave', 'surprise', at=(0, 0, -150)),
            artist('koharu', 'school', 'step', 'surprise', at=(-54, 0, -175), turn=10),
            artist('noa', 'school', 'hush', 'surprise', at=(52, 0, -180), turn=-8),
        ],
        view=dict(turn=-7, up=20, height=112, shown=306, fov=36, aside=-5),
        wide=dict(turn=30, up=13, height=98, shown=200, fov=36, aside=56),
    ),
    'mirrors/jump': dict(
        BETWEEN_MIRRORS,
        who=[artist('riku', 'school', 'jump', 'joy', at=(0, 84, -170))],
        view=dict(turn=-9, up=-9, height=78, shown=250, fov=46, aside=-20),
        wide=dict(turn=-24, up=-7, height=66, shown=220, fov=40, aside=-60),
    ),
    'cafe/lid': dict(  # there are cats in the piano
        place='cafe/velvet',
        without=('piano', 'stand'),
        set=[('piano', (43, 0, 24), -62, dict(shut=True))],
        who=[
            artist(
                'sei',
                'evening',
                'piano',
                'dream',
                at=(0, 4, 50),
                turn=104,
                chest=(0, -20, -3),
                head=(-4, -34, 7),
                L=((13, -29.5, 31), (1, -0.1, -0.6), (-0.12, -0.12, 1), (0, -1, -0.1), 'keys'),
                R=((8, -29.5, 31), (1, -0.1, -0.6), (-0.12, -0.12, 1), (0, -1, -0.1), 'keys'),
            )
        ],
        view=dict(turn=-10, up=6, height=92, shown=148, fov=40, aside=16),
        wide=dict(turn=-10, up=6, height=84, shown=118, fov=36, aside=10),
        key=(36, 30),
        tint='#80409a',
        fall=0.3,
        blur=(0.003, 0.001, 0.002),
    ),
}

# What isn't a card, by the name of its picture. Those in photo/ get a text from demo/art: banners leave their left side free.
COVERS = {
    'background/title': group(
        'gala/show',
        [
            artist('koharu', 'idol', 'cheer', 'happy', at=(0, 0, 112), turn=-2, hair=(8, 0)),
            artist('ren', 'rock_boy', 'guitar', 'grin', at=(-50, 0, 82), turn=10),
            artist('shizuku', 'tech_skirt', 'heart', 'happy', at=(50, 0, 82), turn=-8),
            artist('reika', 'gown', 'offer', 'soft', at=(-72, 32, 26), turn=14),
            artist('noa', 'idol', 'peace', 'wink', at=(-25, 42, 28), turn=4),
            artist('towa', 'lounge', 'sax', 'dream', at=(25, 40, 24), turn=8),
            artist('io', 'tech_skirt', 'peace', 'soft', at=(70, 36, 26), turn=-12),
            artist('sei', 'evening', 'stand', 'soft', at=(-52, 74, -34), turn=12),
            artist('riku', 'idol_boy', 'wave', 'joy', at=(0, 92, -34), turn=-6),
            artist('nagi', 'tech', 'hip', 'grin', at=(52, 82, -34), turn=-12),
            artist('itsuki', 'rock_boy', 'sticks', 'grin', at=(-27, 128, -80), turn=8),
            artist('yuzu', 'rock', 'hip', 'soft', at=(27, 148, -80)),
        ],
        dict(turn=0, up=1, height=192, shown=344, fov=36),
        (1440, 2400),
        GLOW,
        blur=(0.003, 0.0012, 0.01),
    ),
    'background/title_wide': group(
        'gala/show',
        [
            artist('koharu', 'idol', 'cheer', 'happy', at=(0, 0, 100), turn=-2, hair=(8, 0)),
            artist('ren', 'rock_boy', 'guitar', 'grin', at=(-52, 0, 66), turn=8),
            artist('shizuku', 'tech_skirt', 'heart', 'happy', at=(52, 0, 66), turn=-6),
            artist('reika', 'gown', 'mic', 'sing', at=(-104, 0, 50), turn=14),
            artist('io', 'tech_skirt', 'peace', 'soft', at=(102, 0, 50), turn=-12),
            artist('towa', 'lounge', 'sax', 'dream', at=(-149, 0, 34), turn=20),
            artist('noa', 'idol', 'peace', 'wink', at=(29, 43, -24)),
            artist('riku', 'idol_boy', 'wave', 'joy', at=(86, 31, -24), turn=-6),
            artist('yuzu', 'rock', 'hip', 'soft', at=(-30, 41, -24), turn=4),
            artist('nagi', 'tech', 'hip', 'grin', at=(142, 29, -30), turn=-14),
            artist('itsuki', 'rock_boy', 'sticks', 'grin', at=(-88, 23, -24), turn=8),
            artist('sei', 'evening', 'think', 'cool', at=(-146, 25, -30), turn=12),
        ],
        dict(turn=0, up=1, height=145, shown=178, aside=-4, fov=30),  # the wall reaches beyond the edges
        (2560, 1440),
        GLOW,
        blur=(0.003, 0.0012, 0.01),
    ),
    # songs
    'jacket/m001_large': group(
        'gala/show',
        [
            artist('koharu', 'idol', 'cheer', 'happy', at=(0, 0, 100), hair=(10, 0)),
            artist('noa', 'idol', 'peace', 'wink', at=(-40, 0, 60), turn=10),
            artist('riku', 'idol_boy', 'fist', 'joy', at=(42, 0, 56), turn=-10),
        ],
        dict(turn=0, up=-3, height=116, shown=98, roll=4, fov=42),
        (1024, 1024),
        [('confetti', 120, PARTY, 0.012, 6)],
        key=(18, 30),
    ),
    'jacket/m002_large': group(
        'tram/night',
        [artist('shizuku', 'tech_skirt', 'strap', 'soft', at=(-6, 0, 60), turn=12, hair=(-10, 0))],
        dict(turn=-10, up=0, height=122, shown=88, roll=-6, aside=8, fov=50),
        (1024, 1024),
        [('lights', 34, BLUE, 0.012, 3)],
        '#3048b0',
        light=COOL,
    ),
    'jacket/m003_large': group(
        'tram/lamps',
        [artist('reika', 'gown', 'mic', 'croon', at=(-8, 0, 60), turn=14, hair=(-8, 0))],
        dict(turn=-8, up=-2, height=126, shown=90, roll=5, aside=6, fov=46),
        (1024, 1024),
        [('lights', 40, ('#ffd890', '#ff9ac0'), 0.010, 3), ('notes', 8, ('#ffe3a8',), 0.028, 0)],
        '#704080',
    ),
    'jacket/m004_large': group(
        'roof/sunset',
        [
            artist('ren', 'rock_boy', 'guitar', 'shout', at=(0, 0, 96), turn=6, hair=(-20, 0)),
            artist('yuzu', 'rock', 'guitar', 'cool', at=(44, 0, 46), turn=-20, hair=(-16, 0)),
            artist('itsuki', 'rock_boy', 'sticks', 'grin', at=(-44, 0, 40), turn=14, hair=(-14, 0)),
        ],
        dict(turn=0, up=-10, height=120, shown=106, roll=-6, aside=2, fov=46),
        (1024, 1024),
        [('lights', 50, SPARKS, 0.006, 4)],
        '#a03048',
        light=BAND,
    ),
    'jacket/m005_large': group(
        'roof/day',
        [
            artist('noa', 'school', 'selfie', 'wink', at=(-15, 0, 90), turn=8),
            artist('koharu', 'school', 'beside', 'joy', at=(16, 0, 84), turn=-4),
            artist('riku', 'school', 'wave', 'happy', at=(50, 0, 46), turn=-10),
        ],
        dict(turn=4, up=-1, height=121, shown=88, roll=8, aside=17, fov=50),
        (1024, 1024),
        [('leaves', 22, ('#ffe14a', '#fff6a0', '#a8e070'), 0.016, 3), ('bubbles', 16, ('#fff8c0',), 0.016, 2)],
        '#60a0c0',
        key=(16, 36),
    ),
    'jacket/m006_large': group(
        'neon/snow',
        [artist('io', 'tech_skirt', 'cup', 'soft', at=(0, 0, 90), turn=-8, hair=(8, 0))],
        dict(turn=6, up=2, height=96, shown=82, roll=-5, fov=46),
        (1024, 1024),
        [('lights', 24, TEAL, 0.012, 2), ('flakes', 130, ('#ffffff', '#dce8ff'), 0.007, 8)],
        '#4058b8',
        light=COOL,
    ),
    # events
    'event/festival': group(
        'neon/neon',
        [
            artist('shizuku', 'tech_skirt', 'beckon', 'happy', at=(0, 0, 96), turn=2, hair=(10, 0)),
            artist('nagi', 'tech', 'hip', 'grin', at=(-44, 0, 54), turn=12),
            artist('io', 'tech_skirt', 'peace', 'soft', at=(44, 0, 56), turn=-12),
        ],
        dict(turn=0, up=-3, height=114, shown=104, roll=-4, fov=46),
        (1280, 1120),
        [('lights', 40, TEAL, 0.010, 3), ('confetti', 60, ('#FFC43D', '#ffffff', '#8a9aff'), 0.008, 3)],
        light=COOL,
    ),
    'event/challenge': group(
        'stage/show',
        [
            artist('noa', 'idol', 'peace', 'wink', at=(-14, 0, 92), turn=6),
            artist('yuzu', 'rock', 'guitar', 'cool', at=(34, 0, 70), turn=-16),
        ],
        dict(turn=0, up=-3, height=114, shown=98, roll=5, aside=10, fov=46),
        (1280, 1120),
        [('lights', 40, ('#ffd070', '#ff8ab0'), 0.010, 3), ('confetti', 70, PARTY, 0.008, 3)],
    ),
    # stories, above their episodes
    'story/story_01': group(
        'bus/day',
        [
            artist('koharu', 'school', 'fist', 'joy', at=(0, 0, 92)),
            artist('noa', 'school', 'peace', 'wink', at=(-42, 0, 56), turn=12),
            artist('riku', 'school', 'stand', 'soft', at=(44, 0, 54), turn=-12),
        ],
        dict(turn=0, up=-3, height=116, shown=104, roll=-4, fov=46),
        (1280, 1120),
        [('leaves', 16, ('#fff6a0', '#a8e070'), 0.012, 3)],
        '#60a0c0',
    ),
    'story/story_02': group(
        'neon/night',
        [
            artist('shizuku', 'everyday', 'wave', 'happy', at=(0, 0, 92), turn=4),
            artist('nagi', 'everyday', 'hip', 'grin', at=(-44, 0, 56), turn=12),
            artist('io', 'everyday', 'cup', 'soft', at=(44, 0, 54), turn=-12),
        ],
        dict(turn=0, up=-3, height=116, shown=104, roll=-4, fov=46),
        (1280, 1120),
        [('lights', 30, BLUE, 0.010, 3)],
        light=COOL,
    ),
    'story/story_03': group(
        'tram/lamps',
        [
            artist('reika', 'everyday', 'stand', 'soft', at=(0, 0, 92), turn=4),
            artist('sei', 'everyday', 'think', 'cool', at=(-44, 0, 54), turn=12),
            artist('towa', 'everyday', 'wave', 'happy', at=(44, 0, 56), turn=-12),
        ],
        dict(turn=0, up=-3, height=116, shown=104, roll=-4, fov=46),
        (1280, 1120),
        [('lights', 24, ('#ffd890', '#ff9ac0'), 0.010, 3)],
        '#704080',
    ),
    'story/story_04': group(
        'roof/sunset',
        [
            artist('ren', 'everyday', 'guitar', 'grin', at=(0, 0, 92), turn=4),
            artist('itsuki', 'everyday', 'stand', 'grin', at=(-46, 0, 54), turn=12),
            artist('yuzu', 'everyday', 'hip', 'cool', at=(44, 0, 56), turn=-12),
        ],
        dict(turn=0, up=-3, height=116, shown=104, roll=-4, fov=46),
        (1280, 1120),
        [('lights', 30, SPARKS, 0.008, 3)],
        '#a03048',
        light=BAND,
    ),
    # draws
    'photo/GACHA_001': group(
        'neon/neon',
        [
            artist('io', 'tech_skirt', 'peace', 'soft', at=(42, 0, 92), turn=-6),
            artist('shizuku', 'tech_skirt', 'heart', 'happy', at=(82, 0, 60), turn=-14),
            artist('nagi', 'tech', 'reach', 'grin', at=(16, 0, 20), turn=12),
        ],
        dict(turn=0, up=0, height=127, shown=80, aside=-32, fov=30),
        (960, 480),
        [('lights', 30, TEAL, 0.008, 2)],
        light=COOL,
    ),
    'photo/GACHA_002': group(
        'bus/day',
        [
            artist('noa', 'everyday', 'coin', 'wink', at=(42, 0, 92), turn=-4),
            artist('itsuki', 'everyday', 'stand', 'grin', at=(96, 0, 20), turn=-12),
            artist('towa', 'everyday', 'wave', 'happy', at=(6, 0, 60), turn=10),
        ],
        dict(turn=0, up=0, height=124, shown=84, aside=-32, fov=30),
        (960, 480),
        [('petals', 20, ('#fff0a0', '#ffffff'), 0.008, 3)],
        '#6090d0',
    ),
    'photo/GACHA_003': group(
        'stage/show',
        [
            artist('koharu', 'idol', 'cheer', 'happy', at=(42, 0, 92), turn=-4),
            artist('reika', 'gown', 'offer', 'soft', at=(84, 0, 60), turn=-14),
            artist('itsuki', 'rock_boy', 'sticks', 'grin', at=(3, 0, 10), turn=12),
        ],
        dict(turn=0, up=0, height=126, shown=84, aside=-32, fov=30),
        (960, 480),
        [('confetti', 60, PARTY, 0.006, 3), ('lights', 20, PINK, 0.008, 1)],
    ),
    'photo/GACHA_TUT': group(
        'gala/show',
        [
            artist('koharu', 'idol', 'wave', 'joy', at=(42, 0, 92), turn=-4),
            artist('shizuku', 'tech_skirt', 'offer', 'happy', at=(84, 0, 60), turn=-14),
            artist('ren', 'rock_boy', 'guitar', 'grin', at=(5, 0, 54), turn=12),
        ],
        dict(turn=0, up=0, height=124, shown=82, aside=-32, fov=30),
        (960, 480),
        [('petals', 34, ('#ffc8dc', '#ffe0ec'), 0.008, 3)],
    ),
    # home's banners
    'photo/banner_event': group(
        'neon/night',
        [artist('reika', 'gown', 'mic', 'sing', at=(52, 0, 92), turn=-6)],
        dict(turn=0, up=0, height=122, shown=68, aside=-40, fov=26),
        (960, 320),
        [('lights', 30, WARM, 0.008, 2)],
    ),
    'photo/banner_challenge': group(
        'stage/show',
        [
            artist('noa', 'idol', 'sky', 'happy', at=(46, 0, 92), turn=-4),
            artist('yuzu', 'rock', 'hip', 'soft', at=(88, 0, 70), turn=-14),
        ],
        dict(turn=0, up=0, height=121, shown=58, aside=-40, fov=26),
        (960, 320),
        [('confetti', 50, PARTY, 0.006, 3)],
    ),
    'photo/banner_gacha': group(
        'neon/neon',
        [
            artist('io', 'tech_skirt', 'listen', 'soft', at=(46, 0, 92), turn=-4),
            artist('nagi', 'tech', 'hip', 'grin', at=(90, 0, 70), turn=-14),
        ],
        dict(turn=0, up=0, height=126, shown=62, aside=-40, fov=26),
        (960, 320),
        [('lights', 30, TEAL, 0.008, 2)],
        light=COOL,
    ),
    'photo/banner_news': group(
        'bus/sunset',
        [artist('koharu', 'school', 'wave', 'joy', at=(62, 0, 92), turn=-6)],
        dict(turn=0, up=0, height=120, shown=58, aside=-46, fov=26),
        (960, 320),
        [('petals', 20, ('#ffd0dc',), 0.008, 2)],
        '#b06080',
    ),
}

# Places behind the menus: no people, a little out of focus.
GROUND = dict(who=[], key=(20, 30), tint=None, near=(), blur=(0.006, 0.006, 0.006))
COVERS |= {
    'background/live': dict(
        GROUND,
        place='stage/show',
        weather=dict(exposure=0.45),
        size=(1080, 1800),
        view=dict(turn=0, up=0, height=150, shown=300, fov=48),
    ),
    'background/street': dict(
        GROUND, place='neon/neon', size=(1080, 1440), view=dict(turn=0, up=0, height=150, shown=280, fov=50)
    ),
    'background/cafe': dict(
        GROUND, place='cafe/velvet', size=(1080, 1440), view=dict(turn=-8, up=0, height=140, shown=260, fov=46)
    ),
    'photo/common': dict(
        GROUND, place='bus/night', size=(800, 800), view=dict(turn=-14, up=0, height=170, shown=300, fov=50)
    ),
    'photo/live': dict(
        GROUND, place='hall/show', size=(800, 800), view=dict(turn=-6, up=-4, height=170, shown=380, fov=44)
    ),
    'photo/member': dict(
        GROUND, place='corridor/tubes', size=(800, 800), view=dict(turn=0, up=0, height=140, shown=230, fov=50)
    ),
    'photo/story': dict(
        GROUND, place='roof/sunset', size=(800, 800), view=dict(turn=0, up=-3, height=180, shown=330, fov=46)
    ),
    'photo/gacha': dict(
        GROUND, place='gala/show', size=(800, 800), view=dict(turn=0, up=0, height=170, shown=330, fov=44)
    ),
    'photo/shop': dict(
        GROUND, place='neon/neon', size=(800, 800), view=dict(turn=0, up=0, height=170, shown=300, fov=50)
    ),
}

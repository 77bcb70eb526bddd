"""June, who brings the post and explains the town. She is large, and her parts can move."""
from figures import *
from iso import Picture
from skeletons import Skeleton, blinking, in_turn, swing
from svg import *

HAIR, JACKET, CAP, SCARF, LEATHER = "#dc6c3c", "#58a9dc", "#3f72b4", "#ee5f4f", "#a9713f"
BROWS = "#8f3f22"
LEAN = -3
MARGIN = 30  # space for hair and hands beside the figure
HIP, HEAD, TAIL, SHOULDER, WRIST = (MIDDLE, HEIGHT), (MIDDLE, NECK), (104, 152), (250, 340), (353, 310)


def tail():
    """Her hair, tied together behind the cap."""
    strands = [((104, 150), (50, 96), (36, 236), 42), ((104, 154), (46, 130), (27, 290), 44),
               ((108, 154), (66, 150), (62, 326), 44), ((106, 156), (84, 180), (98, 284), 32),
               ((104, 152), (54, 130), (47, 262), 28)]
    return leaning(hair(strands, HAIR), LEAN)


def body():
    jacket = (
        "M206 300C166 300 142 308 124 332L120 420L114 478Q206 492 298 478L284 420L280 332C272 308 248 300 206 300z")
    return (neck()
            + lit("M116 468L96 512H316L296 468z", CAP, stroke("M150 470L140 512M262 470L270 512", dark(CAP, 0.3), 4))
            + lit(jacket, JACKET,
                  stroke("M206 330V490", dark(JACKET, 0.3), 3.5) + buttons(222, 376, 412, 448)))


def waving_arm():
    return limb("M244 328C298 330 286 404 322 402C354 400 352 356 352 322", JACKET, 42) + limb(
        "M351 322L353 308", WHITE, 40)


def pointing_arm():
    """An arm that points to the thing she speaks about."""
    hand_up = f'<g transform="translate(366 322) rotate(48) scale(0.95)">{pointing_hand()}</g>'
    return limb("M246 330C284 330 292 388 318 372C338 360 346 346 354 334", JACKET, 42) + limb(
        "M354 334L362 326", WHITE, 38) + hand_up


def front():
    """Everything over her jacket: the satchel with letters, the hand that holds its strap, and the collar."""
    strap = "M150 322L272 474"
    drawn = ribbon(strap, LEATHER, 15) + stroke("M153 319L270 465", light(LEATHER, 0.4), 2.6, stroke_dasharray="7 8")
    letter = path("M-30 -34l46 -10l8 36l-46 10z", WHITE, 4) + stroke("M-28 -32l29 15l15 -25", OUTLINE, 3)
    flap = path("M230 440h114v34q-56 26 -114 0z", light(LEATHER, 0.2), 4) + circle(287, 487, 7, GOLD, 3)
    drawn += moved(268, 474, letter) + moved(300, 470, letter)
    drawn += lit("M236 456q0 -10 10 -10h82q10 0 10 10v60h-102z", LEATHER, flap)
    drawn += limb("M166 330C112 326 96 384 104 416C110 446 136 440 158 424", JACKET, 42) + limb(
        "M150 428L166 416", WHITE, 36)
    drawn += hand("M164 420Q160 396 176 384L200 392Q208 416 186 428z",
                  ["M178 390L206 384", "M182 401L212 397", "M184 412L211 410", "M182 422L205 422", "M172 392L186 372"],
                  12.5)
    knot = "M206 322l-26 8q-6 20 4 26l22 -16l22 16q10 -10 4 -26z"
    return drawn + pointed_collar() + lit(knot, SCARF, outline=4, light_from=(-5, -4)) + circle(206, 328, 9, SCARF, 4)


def head():
    """Her head without eyes and mouth."""
    drawn = hair([((130, 150), (96, 210), (116, 264), 34), ((276, 150), (304, 200), (290, 258), 30)], HAIR)
    drawn += lit(FACE, SKIN, cheeks(has_freckles=True), light_from=(-8, -4)) + nose()
    return leaning(
        drawn + moved(0, -8, cap()) + brow(170, 171, -1, BROWS, 2) + brow(250, 171, 1, BROWS, 2)
        + bow(98, 146, GOLD, -62, 0.9), LEAN)


def cap():
    """A postman's cap over her fringe."""
    fringe = [((196, 100), (150, 120), (132, 158), 44), ((250, 108), (294, 146), (288, 212), 28),
              ((150, 112), (112, 150), (114, 232), 32), ((226, 104), (270, 136), (278, 174), 32),
              ((160, 112), (126, 150), (130, 196), 28), ((246, 104), (196, 152), (138, 166), 42),
              ((250, 106), (228, 148), (188, 170), 30)]
    seams = stroke("M202 14Q196 64 202 114M150 24Q126 64 128 124M254 24Q274 64 272 124", dark(CAP, 0.25), 3.5)
    shine = stroke("M134 72Q144 42 174 30", light(CAP, 0.5), 9, opacity=0.8)
    peak = "M192 142Q252 140 302 116Q354 122 362 148Q304 140 252 158Q212 166 192 142z"
    badge = path("M-12 -8h24v16h-24z", WHITE, 3) + stroke("M-11 -7l11 9l11 -9", OUTLINE, 3)
    return (hair(fringe, HAIR, 4)
            + lit("M104 126C92 52 144 12 206 12C270 12 306 54 296 124Q200 158 104 126z", CAP, seams + shine)
            + lit("M101 106Q200 142 299 104L302 128Q200 166 100 130z", dark(CAP, 0.12)) + lit(peak, dark(CAP, 0.25))
            + stroke("M262 142Q302 128 330 136", light(CAP, 0.5), 5, opacity=0.7)
            + circle(206, 84, 23, DARK_GOLD, LINE) + circle(205, 82, 19, GOLD) + moved(205, 82, badge))


EYES = leaning(eye(172, 200, -1, "#9a6a2c") + eye(245, 200, 1, "#9a6a2c"), LEAN)
SHUT_EYES = leaning(shut_eye(172, 202, False) + shut_eye(245, 202, False), LEAN)
LAUGH, SMILE = leaning(laugh(212, 236), LEAN), leaning(smile(211, 240, 20), LEAN)

PARTS = {
    "tail": (tail(), TAIL), "body": (body(), HIP), "waving": (waving_arm(), SHOULDER),
    "pointing": (pointing_arm(), SHOULDER), "hand": (moved(353, 302, open_hand()), WRIST), "front": (front(), HIP),
    "head": (head(), HEAD), "eyes": (EYES, HEAD), "shut": (SHUT_EYES, HEAD), "talking": (LAUGH, HEAD), "smile":
        (SMILE, HEAD)
}


def june():
    """The whole figure, waving."""
    return "".join(PARTS[name][0] for name in ("tail", "body", "waving", "hand", "front", "head", "eyes", "talking"))


def pictures():
    return [
        Picture(
            f"june_large_{name}", f'<svg width="{WIDTH + 2 * MARGIN}" height="{HEIGHT}" '
            f'viewBox="{-MARGIN} 0 {WIDTH + 2 * MARGIN} {HEIGHT}">{drawn}</svg>', (WIDTH + 2 * MARGIN, HEIGHT),
            (x + MARGIN, y)) for name, (drawn, (x, y)) in PARTS.items()
    ]


def skeleton():
    parts = {picture.name.removeprefix("june_large_"): picture for picture in pictures()}
    joint = lambda place, of: (place[0] - of[0], of[1] - place[1])
    made = Skeleton("guide")
    made.bone("body").bone("head", "body", *joint(HEAD, HIP)).bone("tail", "head", *joint(TAIL, HEAD))
    made.bone("arm", "body", *joint(SHOULDER, HIP)).bone("hand", "arm", *joint(WRIST, SHOULDER))
    made.slot("tail", "tail", parts["tail"]).slot("body", "body", parts["body"])
    made.slot("arm", "arm", parts["waving"], pointing=parts["pointing"]).slot("hand", "hand", parts["hand"])
    made.slot("front", "body", parts["front"]).slot("head", "head", parts["head"])
    made.slot("eyes", "head", parts["eyes"], shut=parts["shut"])
    made.slot("mouth", "head", parts["smile"], talking=parts["talking"])
    animate(made)
    return made


def animate(made):
    """The game plays each animation only once. So after the movement they go on quietly for a minute."""
    beat, beats = 2.4, 24
    breath = {"body": {"scale": swing(beat, (1, 1), (1.006, 1.012))}, "tail": {"turn": swing(beat, 0, -2.5)}}
    waving = {"turn": [[0, 0], [0.2, 14], [0.4, -12], [0.6, 14], [0.8, -12], [1, 6], [1.3, 0], [beat, 0]]}
    still = {**breath, "head": {"turn": swing(beat, 0, 1)}}, {"eyes": blinking(beat, 1.7)}
    speaking = {**breath, "head": {"turn": swing(beat, 0, 1.5, -1, 2)}}, {**still[1], "mouth": speech(beat)}
    greeting = {**speaking[0], "hand": waving}, speaking[1]
    pointing = {**still[0], "arm": {"turn": swing(beat, 0, 4, 0, 4)}
               }, {**still[1], "arm": {"attachment": [[0, "pointing"]]}, "hand": {"attachment": [[0, ""]]}}
    made.animate("idle", *still)
    made.animate("talk", *in_turn(beat, greeting, speaking, *[still] * beats))
    made.animate("point", *in_turn(beat, *[pointing] * beats))


def speech(length):
    """The mouth opens and closes unevenly, as when somebody speaks."""
    times = (0, 0.18, 0.32, 0.5, 0.62, 0.9, 1.05, 1.3, 1.42, 1.7, 1.86, 2.1)
    return {"attachment": [[time, ("talking", "mouth")[k % 2]] for k, time in enumerate(times)] + [[length, "mouth"]]}

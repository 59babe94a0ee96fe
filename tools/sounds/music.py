#!/usr/bin/env python3
"""Composes the music: tunes and chords are written below, the band works out voicings, second voices and fills by itself.

apt-get install vorbis-tools python3-numpy python3-scipy
music.py [PIECE…]

A tune is written in steps of the key, 1' an octave higher, 4# raised, . silent, _3 three eighths long. A pattern has a letter for each sixteenth:
upper case is loud; the bass plays Root, Third, Fifth, Octave and Leads to the next root.
"""
import re
import sys
from concurrent.futures import ProcessPoolExecutor

import numpy as np

import audio
import band

MAJOR, MINOR = (0, 2, 4, 5, 7, 9, 11), (0, 2, 3, 5, 7, 8, 10)
QUALITIES = {
    "": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11), "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "dim": (0, 3, 6, 9),
}

PIECES = {
    "stroll": dict( # takes turns with "lobby"
        tempo=96, root=60, swing=0.2,
        A=("C Am7 Dm7 G7 Em7 Am7 Dm7,G7 C", "3_2 5_2 1'_3 7 | 6_3 5 3_4 | 4_2 6_2 2'_3 1' | 7_3 6 5_4 | 7_2 2'_2 5'_3 4' | 3'_3 1' 6_4 | 4'_2 2'_2 7_2 5_2 | 1'_6 ._2"),
        B=("Fmaj7 Fm6 Em7 A7 Dm7 G7 C G7", "6_2 1'_2 3'_4 | 6b_2 1'_2 4'_4 | 5'_3 3' 7_4 | 1#'_2 3'_2 5'_4 | 4'_3 3' 2'_4 | 4'_2 2'_2 7_4 | 1'_3 3' 5'_4 | 5'_4 4' 2' 7 5"),
        C=("Am7 Em7 Fmaj7 C Dm7 E7 Am7 G7", "1'_2 3'_2 5'_3 3' | 2'_3 7 5_4 | 6_2 1'_2 4'_3 3' | 3'_3 1' 5_4 | 4'_2 2'_2 6_4 | 5#_2 7_2 2'_4 | 1'_3 3' 5'_4 | 4'_2 2'_2 7_2 5_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat pad", "C:lead second chords bass beat"),
        lead=("marimba", 0.5, -0.1), other=("whistle", 0.3, 0.15), chords=("pluck", "x...x.x...x.x...", 0.24), bass="R.......F.....L.",
        beat={"kick": "X.......X.x.....", "brush": "....X.......X...", "shaker": "x.x.X.x.x.x.X.x."}, light={"kick": "X.......x.......", "brush": "....x.......x..."}),
    "bounce": dict( # takes turns with "room"
        tempo=116, root=62, swing=0.16,
        A=("D Bm7 G A7 D Bm7 Em7,A7 D", "5 . 5 1'_2 3' 1'_2 | 6 . 6 1'_2 2' 1'_2 | 4 . 4 6_2 1' 6_2 | 5 . 7 2'_2 4' 2'_2 | "
           "5' . 3' 1'_2 3' 5'_2 | 6' . 3' 1'_2 3' 6'_2 | 4'_2 2' 4' 5'_2 4' 2' | 1'_4 ._4"),
        B=("G A F#m7 Bm7 Em7 A7 D A7", "4'_3 6' 4'_4 | 5'_3 2' 7_4 | 3'_3 5' 3'_4 | 1'_2 3'_2 6_4 | 2'_2 4'_2 6'_4 | 5'_2 4'_2 2'_4 | 1' 3' 5' 3'_2 1' 5_2 | 7_2 2'_2 4'_2 5'_2"),
        C=("Bm7 F#m7 G D Em7 Bm7 Em7 A7", "6 . 1' 3'_2 1' 6_2 | 5 . 7 3'_2 2' 7_2 | 4' . 1' 6_2 1' 4'_2 | 3' . 5' 3'_2 1' 5_2 | 2'_2 4'_2 6'_4 | 5'_2 3'_2 1'_4 | 2' 4' 6' 4'_2 2' 1'_2 | 7_2 2'_2 4'_2 5'_2"),
        form=("A:lead chords bass beat", "B:other chords bass beat pad", "A:lead second chords bass beat pad", "C:lead second chords bass beat bells"),
        lead=("reed", 0.3, -0.1), other=("marimba", 0.5, 0.15), chords=("piano", "..x...x...x...x.", 0.22), bass="R...F...R...F.L.",
        beat={"kick": "X.......X.......", "clap": "....x.......x...", "hat": "x.x.X.x.x.x.X.x.", "conga": "......x..x....x."}),
    "pregame": dict(
        tempo=116, root=65, swing=0.22,
        A=("F Dm7 Gm7 C7 Am7 Dm7 Bb C7", "5 3 5 6_2 5 3_2 | 1' 6 1' 2'_2 1' 6_2 | 2' 1' 6 4_2 6 2_2 | 5 7 2' 4'_3 ._2 | "
           "3' 2' 7 5_2 7 3'_2 | 1' 6 1' 3'_2 2' 1'_2 | 4' 3' 1' 6_2 1' 4_2 | 5_2 7_2 2'_2 4'_2"),
        B=("Bb C Am7 Dm7 Gm7 C7 F C7", "6_3 4 6_4 | 7_3 5 7_4 | 3'_3 7 5_4 | 1'_2 3'_2 6_4 | 2'_3 1' 6_4 | 7_2 2'_2 4'_4 | 3'_3 2' 1'_4 | ._4 5 6 7 2'"),
        C=("Dm7 Am7 Bb F Gm7 Dm7 Gm7 C7", "1' 6 1' 3'_2 5' 3'_2 | 2' 7 5 3'_2 2' 7_2 | 1' 6 4 1'_2 4' 1'_2 | 3'_3 1' 5_4 | 4'_2 2' 4' 6'_2 4'_2 | 5'_2 3' 1' 6_4 | 2' 4' 2' 1'_2 6 4_2 | 5 7 2' 4'_3 ._2"),
        form=("A:lead chords bass beat", "B:other chords bass light pad", "A:lead second chords bass beat pad", "C:lead second chords bass beat pad bells"),
        lead=("marimba", 0.5, -0.15), other=("vibes", 0.5, 0.15), chords=("pizzicato", "..x...x...x...x.", 0.26), bass="R.....F...R.F.L.",
        beat={"kick": "X.......X..x....", "snare": "....x.......x...", "shaker": "X.x.X.x.X.x.X.x.", "block": "..........x..x.."},
        light={"kick": "X.......x.......", "shaker": "x.x.X.x.x.x.X.x."}),
    "postgame": dict(
        tempo=100, root=67, swing=0.0,
        A=("Gmaj7 Em7 Am7 D7 Bm7 E7 Am7 D7", "3_3 5_3 7_2 | 6_3 5 3_4 | 4_3 6_3 1'_2 | 7_3 6 4_4 | 5_3 7_3 2'_2 | 3'_3 2' 1#'_4 | 1'_2 6 1' 4'_2 3'_2 | 2'_3 7 5_4"),
        B=("Cmaj7 Cm6 Bm7 Em7 Am7 D7 G6 D7", "6_2 1'_2 4'_4 | 6b_2 1'_2 4'_4 | 7_2 2'_2 5'_4 | 5'_2 3'_2 1'_4 | 4'_3 3' 2'_4 | 4'_3 2' 7_4 | 1'_6 5 6 | 7_2 2'_2 4'_4"),
        C=("Em7 Bm7 Cmaj7 G Am7 Em7 Am7 D7", "5_3 6_3 1'_2 | 7_3 5 3_4 | 6_3 1'_3 3'_2 | 3'_3 1' 5_4 | 4'_3 2'_3 6_2 | 5_3 6 1'_4 | 2'_2 1' 6 4_4 | 5_2 7_2 2'_4"),
        form=("A:lead chords bass beat", "B:other chords bass beat pad", "A:lead second chords bass beat pad", "C:lead second chords bass beat pad"),
        lead=("vibes", 0.52, 0.15), other=("reed", 0.3, -0.2), chords=("piano", "x.....x...x..x..", 0.2), bass="R.....F.F.....L.",
        beat={"kick": "X.....x.x.....x.", "block": "x..x..x...x..x..", "shaker": "x.X.x.X.x.X.x.X.", "brush": "....x.......x..."}),
    "map": dict(
        tempo=108, root=62, swing=0.12,
        A=("D G D A7 Bm G Em7,A7 D", "5 1' 2' 3'_3 2' 1' | 6_2 1'_2 4'_3 3' | 3'_2 1' 2' 3'_2 5'_2 | 2'_6 . 5 | "
           "3' 3' 2' 1' 6_2 1'_2 | 4' 4' 3' 2' 1'_2 6_2 | 2'_2 4' 2' 7_2 2' 7 | 1'_6 ._2"),
        B=("G A F#m7 Bm7 Em7 A7 D A7", "6'_3 5' 4'_4 | 5'_3 4' 2'_4 | 5'_3 3' 7_4 | 6_2 1'_2 3'_4 | 4'_3 3' 2'_2 4'_2 | 5'_2 4'_2 2'_2 7_2 | 1'_2 3'_2 5'_4 | 5'_6 ._2"),
        C=("Bm F#m G D Em Bm Em7 A7", "6_2 1'_2 3'_3 1' | 5'_3 3' 7_4 | 4'_2 3' 4' 6'_4 | 5'_3 3' 1'_4 | 4'_3 2' 6_2 2'_2 | 3'_3 1' 6_4 | 2'_2 4' 2' 1'_2 6_2 | 7_2 2'_2 4'_4"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat pad bells"),
        lead=("whistle", 0.34, 0.1), other=("accordion", 0.4, -0.25), chords=("pluck", "x...X.x...x.X.x.", 0.2), bass="R.......F.....L.",
        beat={"kick": "X.......X.......", "clap": "....x.......x...", "shaker": "x.x.X.x.x.x.X.x.", "conga": "......x...x...x."},
        light={"kick": "X.......X.......", "shaker": "....x.......x..."}),
    "episode": dict(
        tempo=132, root=58, swing=0.14,
        A=("Bb Gm Eb F7 Bb D7 Gm,C7 F7", "5 5 5 1'_3 3'_2 | 3'_2 1' 2' 1'_2 6_2 | 4' 4' 4' 6'_3 4'_2 | 5'_2 4' 3' 2'_4 | "
           "5 5 5 1'_3 3'_2 | 3'_2 2' 3' 5#'_4 | 6'_2 3'_2 2'_2 1'_2 | 7 1' 2' 4' 5'_4"),
        B=("Eb Edim Bb G7 Cm7 F7 Bb F7", "6'_3 5' 4'_4 | 6'_3 5' 4#'_4 | 5'_3 3' 1'_4 | 3'_3 1#' 6_4 | 2'_2 4'_2 6'_4 | 5'_2 4'_2 2'_4 | 1'_2 3'_2 5'_2 1''_2 | 7'_2 5'_2 4'_2 2'_2"),
        C=("Gm Dm Eb Bb Cm7 Gm C7 F7", "6 6 6 1'_3 3'_2 | 5' 5' 5' 7'_3 5'_2 | 4'_2 6' 4' 1'_4 | 5'_2 3' 5' 1''_4 | 6'_2 4' 2' 4'_4 | 5'_2 3' 1' 3'_4 | 4#'_2 2'_2 6_2 1'_2 | 7' 5' 4' 2' 5'_4"),
        form=("A:lead second chords bass beat", "B:other second chords bass beat pad", "A:lead second chords bass beat pad bells", "C:lead second chords bass beat pad bells"),
        lead=("brass", 0.36, -0.1), other=("reed", 0.32, 0.2), chords=("piano", "..x...x...x...x.", 0.22), bass="R...F...R...F.L.",
        beat={"kick": "X...x...X...x...", "snare": "....X..x.x..X...", "hat": "x.x.x.x.x.x.x.x.", "open": "..............x."}),
    "last-bingos": dict(
        tempo=152, root=57, scale=MINOR, swing=0.0,
        A=("Am F G E7 Am F Dm E7", "1' 5 1' 3'_2 2' 1'_2 | 1' 6 1' 3'_2 2' 1'_2 | 2' 7 2' 4'_2 3' 2'_2 | 7# 5 7# 2'_2 1' 7#_2 | "
           "5' 5' 3' 1'_2 3' 5'_2 | 6' 6' 3' 1'_2 3' 6'_2 | 4' 4' 1' 6_2 1' 4'_2 | 5'_2 4' 2' 7#_4"),
        B=("F G Am Am F G E7 E7", "3'_4 1'_4 | 4'_4 2'_4 | 5'_8 | 5'_2 4' 3' 2' 1'_3 | 6'_4 3'_4 | 7'_4 4'_4 | 7#'_4 5'_4 | 5' . 5' . 5' . 7#'_2"),
        C=("Dm Am E7 Am Dm G C E7", "4' 4' 6' 4'_2 1'_3 | 3' 3' 5' 3'_2 1'_3 | 2' 2' 4' 2'_2 7#_3 | 1'_2 3'_2 5'_4 | 6'_2 4'_2 1'_4 | 4'_2 2'_2 7_4 | 5'_2 3'_2 7_4 | 7#_2 2'_2 4'_2 5'_2"),
        form=("A:lead chords bass beat", "B:other second chords bass beat pad", "A:lead second chords bass beat pad", "C:lead second chords bass beat pad bells"),
        lead=("piano", 0.44, -0.1), other=("brass", 0.3, 0.15), chords=("pluck", "X.x.x.X.x.x.X.x.", 0.2), bass="R.R.R.O.R.R.O.L.",
        beat={"kick": "X...X...X...X...", "clap": "....x.......x...", "hat": "x.X.x.X.x.X.x.X.", "tom": "..............xx"}),
    "event": dict(
        tempo=120, root=60, swing=0.0,
        A=("Cmaj7 A7 Dm7 G7 Cmaj7 A7 Dm7,G7 C6", "3' . 5 3'_2 2' 1'_2 | 1#' . 6 1#'_2 2' 3'_2 | 4' . 6 4'_2 3' 2'_2 | 7 . 5 7_2 2' 4'_2 | "
           "3' 5'_2 3' 5'_2 6'_2 | 5' 3'_2 1#' 3'_4 | 4' 2'_2 4' 5' 4' 2' 7 | 1'_4 ._4"),
        B=("F Fm6 C A7 Dm7 G7 C G7", "6'_3 4' 1'_4 | 6b'_3 4' 1'_4 | 5'_3 3' 1'_4 | 5'_2 3'_2 1#'_4 | 4'_2 6'_2 4'_4 | 5'_2 4'_2 2'_2 7_2 | 1'_2 3'_2 5'_4 | 5' . 5' . 4'_2 2'_2"),
        C=("Am Em F C Dm7 Am D7 G7", "6 . 1' 3'_2 1' 6_2 | 7 . 3' 5'_2 3' 7_2 | 6' . 4' 1'_2 4' 6'_2 | 5' 3'_2 1' 3'_4 | 4' . 2' 6_2 2' 4'_2 | 3' . 1' 6_2 1' 3'_2 | 4#' 2'_2 4#' 6'_4 | 5' . 4' . 2' . 7 ."),
        form=("A:lead chords bass beat", "B:other chords bass beat pad", "A:lead second chords bass beat pad", "C:lead second chords bass beat pad bells"),
        lead=("brass", 0.32, 0.1), other=("whistle", 0.34, -0.1), chords=("piano", "x..xx.x...xx..x.", 0.2), bass="R.....F...O...L.",
        beat={"kick": "X.....x.X.....x.", "conga": "..x.x.Xx..x.x.XX", "block": "x..x..x...x.x...", "shaker": "X.x.X.x.X.x.X.x.", "clap": "....x.......x..."}),
    "season": dict(
        tempo=96, root=63, swing=0.0, beats=3,
        A=("Ebmaj7 Cm7 Abmaj7 Bb7 Gm7 Cm7 Fm7 Bb7", "5_2 1'_2 3'_2 | 3'_3 2' 1'_2 | 4'_3 3' 1'_2 | 2'_6 | 2'_2 5'_2 3'_2 | 3'_3 2' 1'_2 | 6_2 1'_2 4'_2 | 4'_3 3' 2'_2"),
        B=("Ab Abm6 Gm7 C7 Fm7 Bb7 Eb Bb7", "6'_4 4'_2 | 6b'_4 4'_2 | 5'_4 3'_2 | 5'_2 3'_2 1#'_2 | 4'_2 6'_2 4'_2 | 5'_4 2'_2 | 3'_6 | 2'_2 4'_2 7_2"),
        C=("Cm7 Gm7 Ab Eb Fm7 Cm7 Fm7 Bb7", "1'_2 3'_2 5'_2 | 5'_3 3' 7_2 | 4'_3 3' 1'_2 | 5_4 1'_2 | 2'_2 4'_2 6'_2 | 5'_4 3'_2 | 4'_2 2'_2 1'_2 | 7_4 2'_2"),
        form=("A:lead chords bass light", "B:other chords bass light pad", "A:lead second chords bass light pad", "C:lead second chords bass light pad bells"),
        lead=("piano", 0.5, -0.1), other=("reed", 0.3, 0.15), chords=("pluck", "....x...x...", 0.22), bass="R...........",
        light={"brush": "....x...x...", "shaker": "x...x.x.x.x."}),
    "season-beach": dict(
        tempo=118, root=62, scale=MINOR, swing=0.12,
        A=("Dm Dm C C Dm F Gm,A7 Dm", "1'_2 1' 2' 3'_2 1'_2 | 5'_3 4' 3'_2 1'_2 | 7_2 7 1' 2'_2 7_2 | 2'_3 1' 7_2 5_2 | 1'_2 1' 2' 3'_2 4'_2 | 5'_3 6' 5'_2 3'_2 | 4'_2 3' 2' 7#_2 2'_2 | 1'_6 ._2"),
        B=("F C Gm Dm Bb F Gm A7", "5'_3 3' 5'_2 3'_2 | 2'_3 7 2'_4 | 4'_3 6' 4'_2 1'_2 | 3'_3 1' 5_4 | 6'_3 5' 4'_2 3'_2 | 5'_3 4' 3'_4 | 4'_2 6'_2 4'_2 1'_2 | 5'_2 4'_2 2'_2 7#_2"),
        C=("Bb C F Dm Bb C A7 A7", "6_2 1' 3' 6'_4 | 7_2 2' 4' 7'_4 | 5'_3 3' 5'_4 | 1'_2 3'_2 5'_4 | 6'_2 5' 4' 3'_4 | 4'_2 2'_2 7_4 | 7#_2 2'_2 5'_4 | 4'_2 2'_2 7#_2 5_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat pad"),
        lead=("accordion", 0.42, -0.1), other=("whistle", 0.32, 0.15), chords=("pluck", "X...x.x.X...x.x.", 0.24), bass="R.......F.....L.",
        beat={"kick": "X.......X.......", "clap": "....x.......x...", "shaker": "x.x.X.x.x.x.X.x."}, light={"tom": "X.......x......."}),
    "season-jungle": dict(
        tempo=124, root=65, swing=0.0,
        A=("F F Bb C F Dm Gm7,C7 F", "1'_2 1' 3' 5'_2 3'_2 | 1' . 1' 3' 6'_2 5'_2 | 4'_2 6' 4' 1'_4 | 5'_2 4' 2' 7_4 | 1'_2 1' 3' 5'_2 3'_2 | 6'_2 5' 3' 1'_4 | 2'_2 4' 2' 7_2 5_2 | 1'_4 ._4"),
        B=("Bb F C7 F Bb F G7 C7", "6'_3 4' 1'_4 | 5'_3 3' 1'_4 | 4'_2 2' 4' 5'_4 | 3'_2 1'_2 5_4 | 4'_3 6' 4'_4 | 3'_3 5' 3'_4 | 4#'_2 2'_2 6'_4 | 5'_2 4'_2 2'_2 7_2"),
        C=("Dm Am Bb F Dm Am Gm7 C7", "6 . 1' 3'_2 1' 6_2 | 7 . 3' 5'_2 3' 7_2 | 4' . 1' 6_2 1' 4'_2 | 5' . 3' 1'_2 3' 5'_2 | 6'_3 3' 1'_4 | 5'_3 3' 7_4 | 4'_2 2'_2 6_4 | 7_2 2'_2 4'_2 5'_2"),
        form=("A:lead chords bass light", "B:other chords bass beat", "A:lead second chords bass beat", "C:lead second chords bass beat pad"),
        lead=("marimba", 0.52, -0.1), other=("brass", 0.3, 0.15), chords=("pizzicato", "x..x..x...x.x...", 0.26), bass="R..R..F.R..O..L.",
        beat={"kick": "X.......X..x....", "conga": "x.xX..x.x.xX.xx.", "block": "x..x...x..x.....", "shaker": "X.x.X.x.X.x.X.x."}, light={"conga": "x.xX..x.x.xX.xx.", "block": "x.......x......."}),
    "season-winter": dict(
        tempo=104, root=64, swing=0.18,
        A=("E C#m A B7 E C#m F#m,B7 E", "5_2 1' 2' 3'_4 | 6_2 1' 3' 6'_4 | 4'_3 6' 4'_2 1'_2 | 5'_2 4' 2' 7_4 | 5_2 1' 2' 3'_2 5'_2 | 6'_3 5' 3'_4 | 4'_2 2'_2 7_2 2'_2 | 1'_6 ._2"),
        B=("A B7 G#m C#m F#m B7 E B7", "6'_4 4'_4 | 5'_3 4' 2'_4 | 5'_3 3' 7_4 | 3'_2 1'_2 6_4 | 4'_3 2' 6_4 | 2'_2 4'_2 7_4 | 1'_2 3'_2 5'_4 | 4'_2 2'_2 7_2 5_2"),
        C=("C#m G#m A E F#m C#m F#7 B7", "1'_2 3' 1' 6_4 | 7_2 3' 7 5_4 | 6_2 1' 4' 6'_4 | 5'_3 3' 1'_4 | 4'_2 2' 4' 6'_4 | 3'_3 1' 6_4 | 4#'_2 2'_2 6_4 | 7_2 2'_2 4'_4"),
        form=("A:lead chords bass light bells", "B:other chords bass light pad", "A:lead second chords bass beat bells", "C:lead second chords bass beat pad bells"),
        lead=("vibes", 0.5, -0.1), other=("reed", 0.3, 0.15), chords=("pizzicato", "....x.......x...", 0.28), bass="R.......F.......",
        beat={"kick": "X.......X.......", "brush": "....x.......x...", "shaker": "X.X.X.X.X.X.X.X."}, light={"shaker": "X.x.X.x.X.x.X.x."}),
    "season-candy": dict(
        tempo=138, root=60, swing=0.28,
        A=("C Am F G7 C Am Dm7,G7 C", "5' . 3' . 1'_2 5_2 | 1' . 3' . 6'_2 3'_2 | 4' . 6' . 4'_2 1'_2 | 5'_2 4' 2' 7_2 5_2 | 3' 5' 3' 1' 5_2 1'_2 | 3'_2 1' 3' 6'_2 5'_2 | 4' 6' 4'_2 2'_2 7_2 | 1'_2 5 3 1'_2 ._2"),
        B=("F C G7 C F C D7 G7", "6'_3 4' 1'_4 | 5'_3 3' 1'_4 | 4'_2 2'_2 7_4 | 3'_2 5'_2 1'_4 | 4'_2 6' 4' 1'_4 | 3'_2 5' 3' 5_4 | 4#'_2 2'_2 6_4 | 7_2 2'_2 4'_2 5'_2"),
        C=("Am Em F C Dm7 Am D7 G7", "6 1' 3' 1' 6_2 3'_2 | 7 3' 5' 3' 7_2 5'_2 | 6' 4' 1' 4' 6'_2 4'_2 | 5' 3' 1' 3' 5'_4 | 4'_3 2' 6_4 | 3'_3 1' 6_4 | 2'_2 4#'_2 6'_4 | 5'_2 4'_2 2'_2 7_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("whistle", 0.34, -0.1), other=("marimba", 0.5, 0.15), chords=("pizzicato", "..x...x...x...x.", 0.3), bass="R.......F.....L.",
        beat={"kick": "X.......X.......", "clap": "....x.......x..x", "hat": "x.x.x.x.x.x.x.x.", "block": "......x.......x."}, light={"block": "x...x...x...x..."}),
    "season-space": dict(
        tempo=92, root=64, scale=MINOR, swing=0.0,
        A=("Em C G D Em C Am,B7 Em", "5_2 1'_2 3'_4 | 6_2 1'_2 3'_4 | 7_2 3'_2 5'_4 | 4'_3 2' 7_4 | 5'_3 3' 1'_4 | 6'_3 5' 3'_4 | 4'_2 1'_2 7#_2 2'_2 | 1'_6 ._2"),
        B=("Am D G C Am Em C B7", "4'_4 1'_4 | 2'_3 4' 7'_4 | 5'_3 3' 7_4 | 6_2 1'_2 3'_4 | 4'_3 6' 4'_4 | 5'_2 3'_2 1'_4 | 6'_2 3'_2 1'_4 | 7#_2 2'_2 5'_4"),
        C=("C D Em Em Am Em B7 B7", "3'_2 1' 3' 6'_4 | 4'_2 2' 4' 7'_4 | 5'_8 | 5'_2 3'_2 1'_2 5_2 | 6_2 1'_2 4'_4 | 3'_3 1' 5_4 | 2'_2 4'_2 7#'_4 | 5'_2 4'_2 2'_2 7#_2"),
        form=("A:lead chords bass light pad", "B:other chords bass light pad", "A:lead second chords bass beat pad bells", "C:lead second chords bass beat pad bells"),
        lead=("vibes", 0.52, -0.1), other=("strings", 0.34, 0.15), chords=("pluck", "x.x.x.x.x.x.x.x.", 0.17), bass="R.....R...F.....",
        beat={"kick": "X.....x...X.....", "brush": "....X.......X...", "hat": "x.x.x.x.x.x.x.x."}, light={"hat": "x...x...x...x..."}),
    "minigame": dict(
        tempo=126, root=67, swing=0.26,
        A=("G E7 A7 D7 G E7 A7,D7 G", "5 3' 5 2' 3' 5 1'_2 | 6 3' 6 2' 3' 6 1#'_2 | 6 4#' 6 3' 4#' 6 1'_2 | 5 4' 5 2' 4' 5 7_2 | "
           "1' 3' 5' 3'_2 1' 5_2 | 1#' 3' 5' 3'_2 1#' 6_2 | 2' 4#' 6'_2 5' 4' 2' 7 | 1'_2 5 3 1_2 ._2"),
        B=("C C#dim G E7 A7 D7 G D7", "6'_2 5' 6' 4'_4 | 6'_2 5' 6' 4#'_4 | 5'_2 3' 5' 1'_4 | 3'_2 2' 3' 1#'_4 | 4#'_2 3' 4#' 6'_4 | 5'_2 4' 2' 7_4 | 1' 2' 3' 5' 3'_4 | 4'_2 2'_2 7_2 5_2"),
        C=("Em Bm C G Am E7 Am D7", "6 3' 6 1'_2 3' 1'_2 | 7 3' 5' 3'_2 7 5_2 | 6 4' 6 1'_2 4' 1'_2 | 5 3' 5 1'_2 5 3_2 | 2' 4' 6' 4'_2 2' 6_2 | 1#' 3' 5' 3'_2 1#' 6_2 | 2'_2 4' 6' 4'_4 | 4'_2 2'_2 7_2 5_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("marimba", 0.5, -0.1), other=("reed", 0.3, 0.15), chords=("pluck", "....X.......X...", 0.3), bass="R.......F.....L.",
        beat={"kick": "X.......X.......", "brush": "....X..x....X..x", "hat": "x...x.x.x...x.x.", "block": "......x.......x."},
        light={"kick": "x.......x.......", "brush": "....x.......x..."}),
    "castle": dict(
        tempo=108, root=62, scale=MINOR, swing=0.0,
        A=("Dm C Dm Am Bb F Gm,A7 Dm", "1'_2 5 1' 2'_2 3'_2 | 2'_2 7 2' 7_2 5_2 | 1'_2 3' 4' 5'_4 | 2'_2 5' 2' 7_4 | "
           "6'_2 5' 4' 3'_2 1'_2 | 5'_2 4' 3' 7_2 5_2 | 4'_2 2' 1' 7#_2 2'_2 | 1'_6 ._2"),
        B=("F C Gm Dm Bb F Gm A7", "5'_3 4' 3'_4 | 2'_3 4' 2'_4 | 4'_3 3' 1'_4 | 3'_2 1'_2 5_4 | 6'_3 5' 4'_2 3'_2 | 5'_3 3' 7_4 | 4'_2 6'_2 4'_2 1'_2 | 5'_2 4'_2 2'_2 7#_2"),
        C=("Gm Dm A7 Dm Bb C F A7", "4'_2 6' 4' 1'_4 | 3'_2 5' 3' 1'_4 | 2'_2 4' 2' 7#_4 | 1'_2 3'_2 5_4 | 6'_2 3'_2 1'_4 | 4'_2 2'_2 7_4 | 5'_2 3' 4' 5'_4 | 4'_2 2'_2 7#_2 5_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("reed", 0.34, -0.1), other=("whistle", 0.32, 0.15), chords=("pluck", "X...x.x.X...x.x.", 0.26), bass="R.......F.......",
        beat={"tom": "X.....x.X...x.x.", "clap": "....x.......x...", "shaker": "x.x.X.x.x.x.X.x."}, light={"tom": "X.......x......."}),
    "meadow": dict(
        tempo=84, root=65, swing=0.1,
        A=("Fmaj7 Dm7 Gm7 C7 Am7 Dm7 Bb,C7 F", "3'_4 1'_2 5_2 | 6_3 1' 3'_4 | 2'_3 1' 6_4 | 7_2 2'_2 4'_4 | 5'_4 3'_2 2'_2 | 1'_3 3' 6_4 | 4'_2 6_2 2'_2 7_2 | 1'_6 ._2"),
        B=("Bb C Am7 Dm7 Gm7 C7 Fmaj7 C7", "6'_3 4' 1'_4 | 5'_3 2' 7_4 | 5'_3 3' 7_4 | 3'_2 1'_2 6_4 | 4'_3 2' 1'_4 | 2'_2 4'_2 7_4 | 3'_3 5' 3'_4 | 4'_2 2'_2 7_2 5_2"),
        C=("Dm7 Am7 Bb F Gm7 Dm7 Gm7 C7", "6_4 1'_2 3'_2 | 5'_3 3' 7_4 | 6_2 1'_2 4'_4 | 3'_4 1'_4 | 4'_3 2' 6_4 | 3'_3 1' 6_4 | 2'_4 4'_4 | 7_3 2' 5_4"),
        form=("A:lead chords bass light", "B:other chords bass light pad", "A:lead second chords bass light pad", "C:lead second chords bass light pad bells"),
        lead=("vibes", 0.5, -0.1), other=("whistle", 0.28, 0.15), chords=("pluck", "x...x...x...x...", 0.2), bass="R.......F.......",
        light={"shaker": "x...x...x...x...", "block": "..........x....."}),
    "magic": dict(
        tempo=116, root=57, scale=MINOR, swing=0.28,
        A=("Am E7 Am Dm6 F E7 Am,F E7", "1' . 3' 1' 5'_2 3'_2 | 2' . 4' 2' 7#_2 5_2 | 1' . 3' 1' 5'_2 6'_2 | 4'_2 6' 4' 2'_4 | 6'_2 5' 3' 1'_4 | 5'_2 4' 2' 7#_4 | 1'_2 3' 1' 6_2 1'_2 | 7#_2 2'_2 5'_4"),
        B=("Dm G C F Dm E7 Am E7", "4'_3 6' 4'_4 | 2'_3 4' 2'_4 | 3'_3 5' 3'_4 | 1'_3 3' 6_4 | 4'_2 6'_2 4'_4 | 5'_2 4'_2 2'_2 7#_2 | 1'_2 3'_2 5'_4 | 7#'_2 5'_2 4'_2 2'_2"),
        C=("F C Dm Am F G E7 E7", "6' . 3' 1' 6'_2 3'_2 | 5' . 3' 7 5'_2 3'_2 | 4' . 1' 6 4'_2 6'_2 | 5'_2 3' 1' 5_4 | 6'_3 3' 1'_4 | 4'_3 2' 7_4 | 7#_2 2'_2 4'_4 | 5'_2 4'_2 2'_2 7#_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat pad bells"),
        lead=("accordion", 0.4, -0.1), other=("vibes", 0.5, 0.15), chords=("pizzicato", "..x...x...x...x.", 0.28), bass="R.......F.....L.",
        beat={"kick": "X.......X.......", "brush": "....X..x....X..x", "hat": "x...x.x.x...x.x."}, light={"kick": "x.......x.......", "brush": "....x.......x..."}),
    "vault": dict(
        tempo=104, root=57, scale=MINOR, swing=0.3,
        A=("Am7 Am7 Dm7 Am7 F E7 Am7 E7", "1' . 3' . 5'_2 3'_2 | 1'_2 . 7 5_4 | 4' . 6' . 4'_2 1'_2 | 3'_2 . 1' 5_4 | 6'_2 5' 4' 3'_2 1'_2 | 2'_2 4' 2' 7#_4 | 1' . 3' . 5'_2 7'_2 | 5'_2 4'_2 2'_2 7#_2"),
        B=("Dm7 G7 C Am7 Dm7 E7 Am7 E7", "4'_3 6' 4'_4 | 7_3 2' 4'_4 | 3'_3 5' 3'_4 | 1'_2 3'_2 5_4 | 4'_2 1'_2 6_4 | 5'_2 4'_2 7#_4 | 1'_3 3' 5'_4 | 7#'_2 5'_2 2'_2 7#_2"),
        C=("Dm7 Am7 E7 Am7 Dm7 G7 F E7", "4'_3 1' 6_4 | 5'_3 3' 1'_4 | 2'_2 . 7# 5_4 | 1'_2 . 3' 5'_4 | 6'_2 4'_2 1'_4 | 7_2 2'_2 4'_4 | 3'_3 1' 6_4 | 7#_2 . 2' 4'_2 2'_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead chords bass beat", "C:lead second chords bass beat"),
        lead=("vibes", 0.5, -0.1), other=("reed", 0.32, 0.15), chords=("pizzicato", "..x...x...x...x.", 0.26), bass="R...T...F...T.L.",
        beat={"kick": "X.......X.....x.", "brush": "....X..x....X..x", "hat": "x...x.x.x...x.x.", "block": "..............x."}, light={"kick": "x.......x.......", "brush": "....x.......x..."}),
    "fair": dict(
        tempo=132, root=65, swing=0.0, beats=3,
        A=("F C7 F Dm7 Gm7 C7 F C7", "5 . 1'_2 3'_2 | 2' . 7_2 5_2 | 5 . 1'_2 5'_2 | 4'_3 3' 1'_2 | 2'_2 4'_2 6'_2 | 5'_2 4' 2' 7_2 | 1'_2 3'_2 5'_2 | 4'_2 2'_2 7_2"),
        B=("Bb Bdim F D7 Gm7 C7 F C7", "6'_4 4'_2 | 6'_4 4#'_2 | 5'_4 3'_2 | 3'_2 1#'_2 6_2 | 4'_2 6'_2 4'_2 | 5'_2 2'_2 7_2 | 1'_2 5'_2 3'_2 | 5'_2 4'_2 2'_2"),
        C=("Dm A7 Dm F Bb F G7 C7", "6_2 1'_2 3'_2 | 7_3 6 5#_2 | 6_2 3'_2 1'_2 | 5'_4 3'_2 | 4'_2 6'_2 4'_2 | 3'_3 4' 5'_2 | 4#'_2 2'_2 6_2 | 7_2 2'_2 4'_2"),
        form=("A:lead chords bass light", "B:other chords bass light pad", "A:lead second chords bass light", "C:lead second chords bass light bells"),
        lead=("accordion", 0.42, -0.1), other=("whistle", 0.34, 0.15), chords=("pluck", "....X...X...", 0.28), bass="R...........",
        light={"kick": "X...........", "brush": "....x...x...", "block": "........x.x."}),
    "bowling": dict(
        tempo=144, root=64, swing=0.3,
        A=("E E7 A E B7 A7 E B7", "1' 1' 3' 5'_2 3' 1'_2 | 7b . 7b 1'_2 5 3_2 | 6 6 1' 4'_2 3' 1'_2 | 5 . 3 1_2 ._3 | 7 7 2' 4'_2 2' 7_2 | 6 6 1' 3b'_2 1' 6_2 | 5 1' 3' 5'_2 3' 1'_2 | 7_2 2'_2 4'_2 5'_2"),
        B=("A A7 E E7 A A7 B7 B7", "4'_2 4' 6'_3 4'_2 | 3b'_2 3b' 1'_4 . | 3'_2 3' 5'_3 3'_2 | 1'_2 7b 5_4 . | 4'_2 4' 6'_3 4'_2 | 6'_2 5' 3b'_4 1' | 2'_2 4'_2 7'_4 | 5' . 4' . 2' . 7 ."),
        C=("A B7 E C#m A B7 E B7", "6' 4' 1' 4'_2 6'_3 | 5' 4' 2' 4'_2 7_3 | 3' 5' 3' 1'_2 5_3 | 6_2 1' 3'_2 1'_3 | 4'_2 6'_2 4' 3b' 1'_2 | 2'_2 4'_2 5' 4' 2'_2 | 3'_2 1'_2 5 3 1'_2 | 7 . 2' . 4' . 5' ."),
        form=("A:lead chords bass beat", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("piano", 0.46, -0.1), other=("brass", 0.32, 0.15), chords=("reed", "..x...x...x...x.", 0.2), bass="R...T...F...T.L.",
        beat={"kick": "X.......X.......", "snare": "....X.......X..x", "hat": "x..xX..xx..xX..x", "clap": "............x..."}),
    "market": dict(
        tempo=112, root=67, swing=0.0,
        A=("G C G D7 G Em Am7,D7 G", "3' 2' 1' 5_2 1' 3'_2 | 4'_2 3' 2' 1'_2 6_2 | 5 1' 3' 5'_3 3'_2 | 2' 3' 2' 7_2 5_3 | 3' 2' 1' 5_2 1' 3'_2 | 6' 5' 3' 1'_3 3'_2 | 4'_2 2' 6 7_2 2'_2 | 1'_6 ._2"),
        B=("Em Am D7 G C Cm6 G D7", "3'_2 5' 3' 1'_4 | 4'_2 6' 4' 2'_4 | 4'_2 2' 4' 7_4 | 5'_2 3' 1' 5_4 | 6'_3 4' 1'_4 | 6b'_3 4' 1'_4 | 5'_2 3'_2 1'_4 | 2' 4' 2' 7 5_4"),
        C=("C G Am Em C G A7 D7", "4'_2 6' 4' 1'_4 | 3'_2 5' 3' 1'_4 | 2'_2 4' 2' 6_4 | 1'_2 3' 1' 6_4 | 6'_3 4' 1'_4 | 5'_3 3' 1'_4 | 4#'_2 2'_2 6_4 | 7 2' 4' 5' 4'_2 2'_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("whistle", 0.34, -0.1), other=("accordion", 0.4, 0.15), chords=("pluck", "X.x.x.X.x.x.X.x.", 0.24), bass="R.......F.......",
        beat={"kick": "X.......X.......", "clap": "....x.......x...", "conga": "..x...xx..x...x.", "shaker": "x.x.X.x.x.x.X.x."}, light={"kick": "x.......x.......", "shaker": "....x.......x..."}),
    "rally": dict(
        tempo=156, root=57, swing=0.0,
        A=("A A G D A A G,E A", "1' 1' 1' 3'_2 5' 3'_2 | 1'_2 5_2 6 1'_3 | 7b 7b 7b 2'_2 4' 2'_2 | 4'_2 1'_2 6_4 | 1' 1' 1' 3'_2 5' 3'_2 | 6'_2 5' 3' 1'_4 | 7b_2 2'_2 7_2 5_2 | 1'_4 ._4"),
        B=("D A E A D A B7 E7", "4'_3 6' 4'_4 | 3'_3 5' 3'_4 | 2'_3 5' 7_4 | 1'_2 3'_2 5'_4 | 6'_3 4' 1'_4 | 5'_3 3' 1'_4 | 2'_2 4#'_2 6'_4 | 5' . 5' . 4'_2 2'_2"),
        C=("F#m D A E F#m D Bm7 E7", "6' . 3' 1'_2 3' 6'_2 | 4' . 6' 4'_2 1' 4'_2 | 5' . 3' 1'_2 3' 5'_2 | 2'_2 5' 2' 7_4 | 3'_3 6' 3'_4 | 4'_3 6' 4'_4 | 2' 4' 6' 4'_2 2' 1'_2 | 7_2 2'_2 4'_2 5'_2"),
        form=("A:lead chords bass beat", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("brass", 0.32, -0.1), other=("whistle", 0.34, 0.15), chords=("pluck", "X.xxX.xxX.xxX.xx", 0.2), bass="R.R.R.O.R.R.F.L.",
        beat={"kick": "X...X...X...X...", "snare": "....X.......X..x", "hat": "x.X.x.X.x.X.x.X.", "tom": "..............xx"}),
    "race": dict(
        tempo=148, root=60, swing=0.0,
        A=("C C F C C Am Dm,G7 C", "5 5 1' 3'_2 1' 5_2 | 5 5 1' 3'_2 5'_3 | 4' 4' 1' 6_2 1' 4'_2 | 3'_2 1'_2 5_4 | 5 5 1' 3'_2 1' 5_2 | 6 6 1' 3'_2 6'_3 | 4'_2 2'_2 7_2 2'_2 | 1'_4 ._4"),
        B=("F G Em Am F G C G7", "6'_2 4' 1'_2 4'_3 | 5'_2 2' 7_2 2'_3 | 5'_2 3' 7_2 3'_3 | 3'_2 1' 6_2 1'_3 | 4'_4 6'_4 | 5'_4 7'_4 | 1''_2 5'_2 3'_4 | 2'_2 4'_2 5'_4"),
        C=("Am Em F C Dm Am D7 G7", "3'_3 1' 6_4 | 7_3 3' 5'_4 | 4'_3 1' 6_4 | 5_2 1'_2 3'_4 | 4' 2' 6 2'_2 4'_3 | 3' 1' 6 1'_2 3'_3 | 4#'_2 2'_2 6_4 | 7_2 2'_2 4'_2 5'_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat pad"),
        lead=("reed", 0.32, -0.1), other=("whistle", 0.34, 0.15), chords=("pluck", "X.xxX.xxX.xxX.xx", 0.2), bass="R...F...R...F.L.",
        beat={"kick": "X...X...X...X...", "snare": "....x..x....x..x", "block": "x.xxx.xxx.xxx.xx"}, light={"kick": "X.......X.......", "block": "x.xxx.xxx.xxx.xx"}),
    "pegs": dict(
        tempo=104, root=58, swing=0.2,
        A=("Bb Gm7 Cm7 F7 Dm7 Gm7 Cm7,F7 Bb", "1'' 5' 3' 1'_2 3' 5'_2 | 6' 5' 3' 1'_2 . 3'_2 | 6' 4' 2' 1'_2 2' 4'_2 | 5' 4' 2' 7_3 ._2 | "
           "7' 5' 3' 2'_2 3' 5'_2 | 6' 5' 3' 1'_2 . 3'_2 | 4'_2 2' 1' 7 2' 4'_2 | 3'_2 1'_2 5_2 ._2"),
        B=("Eb F Dm7 Gm7 Cm7 F7 Bb F7", "6'_3 4' 1'_4 | 5'_3 2' 7_4 | 5'_3 3' 7_4 | 3'_2 1'_2 6_4 | 4'_2 2' 4' 6'_4 | 5'_2 4'_2 2'_4 | 3'_2 5'_2 1''_4 | 7'_2 5'_2 4'_2 2'_2"),
        C=("Gm7 Dm7 Eb Bb Cm7 Gm7 C7 F7", "1''_2 5'_2 3'_4 | 7'_2 5'_2 2'_4 | 6'_2 4'_2 1'_4 | 5'_2 3'_2 1'_4 | 4' 2' 1' 6_2 1' 4'_2 | 3' 1' 6 5_2 6 3'_2 | 4#'_2 2'_2 6_4 | 7_2 2'_2 4'_2 5'_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat pad"),
        lead=("marimba", 0.5, -0.1), other=("vibes", 0.5, 0.15), chords=("pizzicato", "..x...x...x...x.", 0.26), bass="R.......F.....L.",
        beat={"kick": "X.......X.......", "brush": "....X.......X...", "shaker": "x.x.X.x.x.x.X.x.", "block": "..........x..x.."}, light={"kick": "X.......x.......", "shaker": "x.x.X.x.x.x.X.x."}),
    "winter": dict(
        tempo=118, root=60, swing=0.0,
        A=("C Am F G C Am Dm,G7 C", "5_2 3' 2' 1'_2 5_2 | 6_2 1' 2' 3'_2 1'_2 | 4'_2 3' 4' 6'_2 4'_2 | 5'_2 4' 2' 7_4 | 3'_2 4' 5' 5'_2 3'_2 | 3'_2 1' 3' 6_4 | 4'_2 2'_2 7_2 2'_2 | 1'_6 ._2"),
        B=("F G Em Am F Fm C G7", "6'_3 4' 1'_4 | 5'_3 2' 7_4 | 5'_3 3' 7_4 | 3'_2 1'_2 6_4 | 4'_2 6'_2 4'_4 | 6b'_3 4' 1'_4 | 5'_2 3'_2 1'_4 | 2'_2 4'_2 7_4"),
        C=("Am Em F C Dm Am D7 G7", "6_2 1' 3' 6'_2 3'_2 | 5'_2 3' 7 5_2 7_2 | 4'_2 6' 4' 1'_4 | 3'_2 5' 3' 1'_4 | 2'_2 4' 6' 4'_2 2'_2 | 3'_2 1'_2 6_4 | 4#'_2 2'_2 6_4 | 7_2 2'_2 5'_4"),
        form=("A:lead chords bass light bells", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("vibes", 0.5, -0.1), other=("whistle", 0.3, 0.15), chords=("pizzicato", "..x...x...x...x.", 0.26), bass="R.......F.....L.",
        beat={"kick": "X.......X.......", "brush": "....x.......x...", "shaker": "X.x.X.x.X.x.X.x."}, light={"shaker": "X.x.X.x.X.x.X.x."}),
    "spring": dict(
        tempo=112, root=67, swing=0.14,
        A=("G D Em C G D C,D7 G", "5 1' 3'_2 5'_2 3'_2 | 2'_2 4' 2' 7_4 | 3'_2 5' 3' 1'_2 3'_2 | 4'_2 6' 4' 1'_4 | 3' 5' 3' 1'_3 5_2 | 2' 4' 2' 7_3 5_2 | 4'_2 1'_2 2'_2 7_2 | 1'_6 ._2"),
        B=("Em Bm C G Am Em Am7 D7", "3'_3 1' 6_4 | 5'_3 3' 7_4 | 4'_3 6' 1'_4 | 3'_2 5'_2 1'_4 | 4'_3 2' 6_4 | 3'_3 1' 6_4 | 4'_2 6'_2 2'_4 | 2'_2 4'_2 7_2 5_2"),
        C=("Em D C G Am Em A7 D7", "3'_2 1' 6_3 1'_2 | 2'_2 7 5_3 7_2 | 1'_2 6 4_3 6_2 | 5_2 1'_2 3'_4 | 4'_3 2' 6_4 | 3'_3 1' 6_4 | 4#'_2 6'_2 2'_4 | 4'_2 2'_2 7_2 5_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("whistle", 0.34, -0.1), other=("marimba", 0.5, 0.15), chords=("pluck", "x...x.x.x...x.x.", 0.24), bass="R.......F.....L.",
        beat={"kick": "X.......X.......", "clap": "....x.......x...", "shaker": "x.x.X.x.x.x.X.x."}, light={"shaker": "x...x...x...x...", "block": "..........x....."}),
    "summer": dict(
        tempo=126, root=62, swing=0.0,
        A=("D G A7 D Bm G A7 D", "1' . 3' 5'_2 3' 1'_2 | 4' . 6' 4'_2 1' 4'_2 | 2' . 4' 5'_2 4' 2'_2 | 3'_2 1' 5_3 ._2 | 3' . 1' 6_2 1' 3'_2 | 4' . 6' 4'_2 1' 6_2 | 5' . 4' 2'_2 7 2'_2 | 1'_4 ._4"),
        B=("G A F#m Bm Em A7 D A7", "6'_3 4' 1'_4 | 5'_3 2' 7_4 | 5'_3 3' 7_4 | 3'_2 1'_2 6_4 | 4'_3 2' 6_4 | 5'_3 4' 2'_4 | 1'_2 3'_2 5'_4 | 4'_2 2'_2 7_2 5_2"),
        C=("Bm G D A7 Bm G E7 A7", "6 . 3' 1'_2 6 1'_2 | 4' . 6' 4'_2 1' 4'_2 | 3' . 5' 3'_2 1' 5_2 | 7_2 2'_2 4'_4 | 6'_2 3' 1' 6_4 | 4'_2 6' 4' 1'_4 | 4#'_2 2'_2 1'_2 6_2 | 7 . 2' . 4'_2 5'_2"),
        form=("A:lead chords bass beat", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("marimba", 0.5, -0.1), other=("brass", 0.3, 0.15), chords=("pluck", "x..x..x.x..x..x.", 0.24), bass="R..R..F.R..R..L.",
        beat={"kick": "X.......X.......", "clap": "....x.......x...", "conga": "x..x..x...x.xx..", "shaker": "x.X.x.X.x.X.x.X."}),
    "pumpkins": dict(
        tempo=110, root=57, scale=MINOR, swing=0.3,
        A=("Am F Dm E7 Am F Dm,E7 Am", "1' . 5 . 1'_2 3'_2 | 3'_2 1' 3' 6_4 | 4' . 1' . 4'_2 6'_2 | 5'_2 4' 2' 7#_4 | 5' . 3' . 1'_2 5_2 | 6_2 1' 3' 6'_4 | 4'_2 1'_2 7#_2 2'_2 | 1'_6 ._2"),
        B=("Dm Am E7 Am F C Dm E7", "6'_3 4' 1'_4 | 5'_3 3' 1'_4 | 2'_3 5' 7#_4 | 1'_2 3'_2 5'_4 | 6'_3 3' 1'_4 | 5'_3 3' 7_4 | 4'_2 6'_2 1'_4 | 7#'_2 5'_2 2'_2 5_2"),
        C=("F E7 Am Dm F G E7 E7", "6' . 3' . 1'_2 3'_2 | 5' . 2' . 7#_2 2'_2 | 1' . 3' . 5'_2 3'_2 | 4'_2 6' 4' 1'_4 | 6'_3 3' 1'_4 | 4'_3 2' 7_4 | 7#_2 2'_2 4'_4 | 5'_2 2'_2 7#_2 5_2"),
        form=("A:lead chords bass light", "B:other chords bass beat pad", "A:lead second chords bass beat", "C:lead second chords bass beat bells"),
        lead=("reed", 0.34, -0.1), other=("vibes", 0.5, 0.15), chords=("pizzicato", "..x...x...x...x.", 0.28), bass="R...T...F...T.L.",
        beat={"kick": "X.......X.......", "brush": "....X..x....X..x", "block": "x.....x...x....."}, light={"kick": "x.......x.......", "block": "......x.......x."}),
}


def chord(name):
    letter, sharp, quality = re.fullmatch(r"([A-G])([#b]?)(.*)", name).groups()
    root = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}[letter] + {"#": 1, "b": -1, "": 0}[sharp]
    return root % 12, [(root + step) % 12 for step in QUALITIES[quality]]


def pitch(piece, note):
    step, accidental, octaves = re.fullmatch(r"(\d)([#b]?)('*)", note).groups()
    return piece["root"] + piece.get("scale", MAJOR)[int(step) - 1] + {"#": 1, "b": -1, "": 0}[accidental] + 12 * len(octaves)


def hertz(midi):
    return 440 * 2 ** ((midi - 69) / 12)


def near(tones, middle):
    """Of the ways to play a chord, the one whose notes lie closest to where the hand is."""
    return sorted(min((tone + 12 * octave for octave in range(3, 8)), key=lambda key: abs(key - middle)) for tone in tones)


class Score:
    def __init__(self, name):
        self.piece = piece = PIECES[name]
        self.eighth = 30 / piece["tempo"]
        self.bar = 2 * piece.get("beats", 4)
        self.loop = band.Loop(len(piece["form"]) * 8 * self.bar * self.eighth)
        self.rng = np.random.default_rng(sum(map(ord, name)))
        self.played = {}

    def at(self, eighths):
        """Where it sounds: off the beat a little late, and never quite alike."""
        off = 1 - abs(eighths % 2 - 1)
        return (eighths + self.piece["swing"] * off) * self.eighth + abs(self.rng.normal(0, 0.003))

    def play(self, instrument, key, eighths, length, gain, pan=0.0, room=0.25, force=0.7):
        force = round(force, 1)
        note = (instrument, key, round(length, 2), force)
        if note not in self.played:
            self.played[note] = getattr(band, instrument)(hertz(key), length * self.eighth * 0.94, force)
        self.loop.add(self.played[note] * (0.45 + 0.75 * force), self.at(eighths), gain * self.rng.uniform(0.93, 1.05), pan, room)

    def hit(self, name, eighths, force):
        pan, gain = {"kick": (0, 0.62), "snare": (0.05, 0.62), "brush": (0.05, 0.7), "clap": (-0.1, 0.62), "hat": (0.3, 0.6), "open": (0.3, 0.5), "shaker": (-0.35, 0.75),
                     "tom": (0.2, 0.5), "conga": (-0.3, 0.48), "block": (0.4, 0.3), "crash": (-0.2, 0.4)}[name]
        self.played.setdefault(name, [band.drum(name) for _ in range(3)])
        self.loop.add(self.played[name][self.rng.integers(3)], self.at(eighths), gain * force * self.rng.uniform(0.88, 1.06), pan, 0.03 if name == "kick" else 0.14)

    def bars(self, part):
        """Begin, length, root and tones of the chords of its eight bars."""
        for number, names in enumerate(self.piece[part][0].split()):
            names = names.split(",")
            for half, name in enumerate(names):
                yield number * self.bar + half * self.bar / len(names), self.bar / len(names), *chord(name)

    def tune(self, part):
        at = 0
        for number, bar in enumerate(self.piece[part][1].split("|")):
            for word in bar.split():
                note, _, length = word.partition("_")
                if note != ".":
                    yield at, int(length or 1), pitch(self.piece, note)
                at += int(length or 1)
            assert at == (number + 1) * self.bar, f"bar {number + 1} of {part} is {at - number * self.bar} long"

    def section(self, start, part, layers, last):
        piece, chords = self.piece, list(self.bars(part))
        for at, length, key in self.tune(part):
            tones = next(c[3] for c in reversed(chords) if c[0] <= at)
            force = 0.85 if at % 4 == 0 else 0.7 if at % 2 == 0 else 0.6
            instrument, gain, pan = piece["lead" if "lead" in layers else "other"]
            self.play(instrument, key, start + at, length, gain, pan, 0.3, force)
            if "second" in layers:
                below = max(k for k in range(key - 11, key - 2) if k % 12 in tones)
                self.play(instrument, below, start + at, length, gain * 0.5, -pan - 0.2, 0.35, force - 0.1)
            if "bells" in layers and at % 2 == 0 and length > 1:
                self.play("bell", key + 12, start + at, length, 0.09, 0.35, 0.6, 0.6)
        hand = 62
        for number, (at, length, root, tones) in enumerate(chords):
            voicing = near(tones, hand)
            hand = 0.7 * 62 + 0.3 * sum(voicing) / len(voicing)
            instrument, pattern, gain = piece["chords"]
            following = chords[(number + 1) % len(chords)][2]
            steps = int(length * 2)
            offset = int(at * 2) % len(pattern)
            for step in range(steps):
                if (mark := pattern[offset + step]) != ".":
                    for n, key in enumerate(voicing):
                        self.play(instrument, key, start + at + step / 2 + n * 0.02, 1.2, gain, -0.25 + 0.12 * n, 0.2, 0.8 if mark == "X" else 0.6)
                mark = "R" if step == 0 else piece["bass"][offset + step]
                if mark != ".":
                    low = 35 + (root - 35) % 12
                    target = 35 + (following - 35) % 12
                    key = low + {"R": 0, "T": (tones[1] - root) % 12, "F": (tones[2] - root) % 12, "O": 12, "L": target - 1 - low if target != low else 7}[mark]
                    silent = next((n for n in range(1, steps - step) if piece["bass"][offset + step + n] != "."), steps - step)
                    self.play("bass", key, start + at + step / 2, silent / 2 * 0.9, 0.27, 0, 0.03, 0.8 if step == 0 else 0.65)
            if "pad" in layers:
                for n, key in enumerate(near(tones, 67)):
                    self.play("strings", key, start + at, length, 0.15, (-0.6, 0.6, -0.3, 0.3)[n], 0.5, 0.6)
        for number in range(8):
            fill = number == 7 and not last and "beat" in layers
            for name, pattern in piece["beat" if "beat" in layers else "light"].items():
                for step, mark in enumerate(pattern):
                    if mark != "." and not (fill and step >= 12):
                        self.hit(name, start + number * self.bar + step / 2, 1 if mark == "X" else 0.6)
            if fill:
                for step, name in enumerate(("snare", "snare", "tom", "tom") if "snare" in piece["beat"] else ("conga", "conga", "tom", "tom")):
                    self.hit(name, start + number * self.bar + 6 + step / 2, 0.6 + 0.12 * step)
        if "bells" in layers or "other" in layers:
            self.hit("crash", start, 0.7)

    def render(self):
        form = self.piece["form"]
        for number, section in enumerate(form):
            part, layers = section.split(":")
            self.section(number * 8 * self.bar, part, layers.split(), number == len(form) - 1)
        return self.loop.mix()


def clashes(name):
    """Notes on a strong beat that rub against their chord."""
    score = Score(name)
    for part in "ABC":
        chords = list(score.bars(part))
        for at, length, key in score.tune(part):
            tones = next(c[3] for c in reversed(chords) if c[0] <= at)
            if at % 4 == 0 and key % 12 not in tones and any((key - tone) % 12 == 1 for tone in tones):
                yield f"{name}: {part}, bar {at // score.bar + 1}, note {key}"


def make(name):
    audio.write(f"music/{name}", audio.level(Score(name).render(), -17.3, window=3), quality=2)


if __name__ == "__main__":
    names = sys.argv[1:] or list(PIECES)
    for name in names:
        print(*clashes(name), sep="\n", end="")
    with ProcessPoolExecutor(4) as workers:
        list(workers.map(make, names))

using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Draws the icons of the tabs for kinds of furniture and clothes. Each icon has one color, and its paths fill 48 × 48 units.</summary>
public static class TabIconPaths
{
    /// <param name="Shapes">SVG paths, which are drawn on top of each other. Inner contours of a path are holes.</param>
    /// <param name="Cut">An SVG path that is cut out of all shapes.</param>
    readonly record struct Sign(string[] Shapes, string Cut = "");

    const string Seats = "M12.5 9 L35.5 9 C39 9 41.5 11.5 41.5 15 L41.5 18.6 C38.4 19.2 36 21.8 36 25 L36 26.5 L12 26.5 L12 25 C12 21.8 9.6 19.2 6.5 18.6 L6.5 15 C6.5 11.5 9 9 12.5 9 Z "
        + "M5.8 21.5 C7.9 21.5 9.4 23 9.4 25.2 L9.4 29.5 L38.6 29.5 L38.6 25.2 C38.6 23 40.1 21.5 42.2 21.5 C44.4 21.5 46 23.1 46 25.4 L46 33.5 C46 36 44.3 37.6 42 37.6 L41.4 37.6 L41.4 39.8 C41.4 41.2 40.4 42 39 42 "
        + "C37.6 42 36.6 41.2 36.6 39.8 L36.6 37.6 L11.4 37.6 L11.4 39.8 C11.4 41.2 10.4 42 9 42 C7.6 42 6.6 41.2 6.6 39.8 L6.6 37.6 L6 37.6 C3.7 37.6 2 36 2 33.5 L2 25.4 C2 23.1 3.6 21.5 5.8 21.5 Z";
    const string Tables = "M5.5 11 L42.5 11 C44.6 11 46 12.5 46 14.5 C46 16.5 44.6 18 42.5 18 L41 18 L43 38 C43.2 40.2 42 41.5 40 41.5 C38.3 41.5 37.2 40.4 37 38.8 L34.6 18 L13.4 18 L11 38.8 C10.8 40.4 9.7 41.5 8 41.5 "
        + "C6 41.5 4.8 40.2 5 38 L7 18 L5.5 18 C3.4 18 2 16.5 2 14.5 C2 12.5 3.4 11 5.5 11 Z";
    const string Beds = "M5.5 8 C7.2 8 8.5 9.2 8.5 11 L8.5 29 L40 29 C43.4 29 46 31.4 46 34.8 L46 38.6 C46 40.4 44.8 41.6 43 41.6 C41.2 41.6 40 40.4 40 38.6 L40 37.4 L8.5 37.4 L8.5 38.6 C8.5 40.4 7.2 41.6 5.5 41.6 "
        + "C3.7 41.6 2.5 40.4 2.5 38.6 L2.5 11 C2.5 9.2 3.7 8 5.5 8 Z M16.4 15 C19.4 15 21.6 17.2 21.6 20.2 C21.6 23.2 19.4 25.6 16.4 25.6 C13.4 25.6 11.2 23.2 11.2 20.2 C11.2 17.2 13.4 15 16.4 15 Z "
        + "M27 15 L36 15 C41.6 15 46 19.2 46 24 C46 25 45.3 25.6 44.4 25.6 L26 25.6 C25 25.6 24.2 24.8 24.2 23.8 L24.2 17.8 C24.2 16.2 25.4 15 27 15 Z";
    const string Storage = "M11 5 L37 5 C39.4 5 41 6.6 41 9 L41 15.4 L7 15.4 L7 9 C7 6.6 8.6 5 11 5 Z M20 9 C18.9 9 18.9 11.4 20 11.4 L28 11.4 C29.1 11.4 29.1 9 28 9 Z "
        + "M7 18 L41 18 L41 27 L7 27 Z M20 21.3 C18.9 21.3 18.9 23.7 20 23.7 L28 23.7 C29.1 23.7 29.1 21.3 28 21.3 Z "
        + "M7 29.6 L41 29.6 L41 35 C41 37.2 39.6 38.8 37.6 39 L37.6 41 C37.6 42.2 36.8 43 35.6 43 C34.4 43 33.6 42.2 33.6 41 L33.6 39 L14.4 39 L14.4 41 C14.4 42.2 13.6 43 12.4 43 C11.2 43 10.4 42.2 10.4 41 L10.4 39 "
        + "C8.4 38.8 7 37.2 7 35 Z M20 33 C18.9 33 18.9 35.4 20 35.4 L28 35.4 C29.1 35.4 29.1 33 28 33 Z";
    const string Lamps = "M17.5 4.5 L30.5 4.5 C32.2 4.5 33.4 5.4 34 7 L39 20.2 C39.8 22.4 38.6 24 36.4 24 L11.6 24 C9.4 24 8.2 22.4 9 20.2 L14 7 C14.6 5.4 15.8 4.5 17.5 4.5 Z "
        + "M21.4 26.6 L26.6 26.6 L26.6 37 L31.6 37 C33.8 37 35 38.2 35 40 C35 41.8 33.8 43 31.6 43 L16.4 43 C14.2 43 13 41.8 13 40 C13 38.2 14.2 37 16.4 37 L21.4 37 Z";
    const string Plants = "M12.4 28.6 L35.6 28.6 C37.6 28.6 38.6 30 38 32 L35.4 40.4 C34.8 42.4 33.4 43.4 31.4 43.4 L16.6 43.4 C14.6 43.4 13.2 42.4 12.6 40.4 L10 32 C9.4 30 10.4 28.6 12.4 28.6 Z "
        + "M22.4 26.2 C11.6 26.4 5.6 20.8 5.2 12.2 C14.4 12 21 17.4 22.4 26.2 Z M25.6 26.2 C26.6 15.6 32.8 9.8 43 9.8 C42.8 19.6 36.6 25.8 25.6 26.2 Z M24 18.6 C18.4 13.6 18.6 7.4 23.8 2.6 C29.2 7.4 29.4 13.6 24 18.6 Z";
    const string Papers = "M9.4 5 L34 5 C36.4 5 38 6.6 38 9 L38 16.6 C38 19 36.4 20.6 34 20.6 L9.4 20.6 C7 20.6 5.4 19 5.4 16.6 L5.4 9 C5.4 6.6 7 5 9.4 5 Z "
        + "M40.2 10 L41.4 10 C44 10 45.6 11.8 45.6 14.2 L45.6 20.4 C45.6 23 44 24.8 41.4 25.2 L26.4 27.4 L26.4 29.2 L27.6 29.2 C29.4 29.2 30.6 30.4 30.6 32.2 L30.6 40.4 C30.6 42.6 29.2 44 27 44 L21 44 "
        + "C18.8 44 17.4 42.6 17.4 40.4 L17.4 32.2 C17.4 30.4 18.6 29.2 20.4 29.2 L21.6 29.2 L21.6 26.2 C21.6 24.4 22.6 23.2 24.4 23 L40.8 20.6 L40.8 14.8 L40.2 14.8 Z";
    const string Frame = "M10 7 L38 7 C41 7 43 9 43 12 L43 36 C43 39 41 41 38 41 L10 41 C7 41 5 39 5 36 L5 12 C5 9 7 7 10 7 Z";
    const string Hills = "M10 36 L18.5 22 C19.5 20.5 21.5 20.5 22.5 22 L27 29 L30 25 C31 23.7 33 23.7 34 25 L39 32 L39 36 Z M28.6 16.3 a3.6 3.6 0 1 0 7.2 0 a3.6 3.6 0 1 0 -7.2 0 Z";
    const string Pot = "M21 6 L27 6 C28.7 6 30 7.2 30 8.8 L30 11 L34 11 C38.5 11 41 13.6 41 17.4 L7 17.4 C7 13.6 9.5 11 14 11 L18 11 L18 8.8 C18 7.2 19.3 6 21 6 Z "
        + "M8.5 20.4 L39.5 20.4 L39.5 34 C39.5 39 36.5 42 31.5 42 L16.5 42 C11.5 42 8.5 39 8.5 34 Z "
        + "M4.6 23 L6.2 23 L6.2 30 L4.6 30 C3 30 2 29 2 27.4 L2 25.6 C2 24 3 23 4.6 23 Z M41.8 23 L43.4 23 C45 23 46 24 46 25.6 L46 27.4 C46 29 45 30 43.4 30 L41.8 30 Z";
    const string BearEars = "M4 12.5 a7.5 7.5 0 1 0 15 0 a7.5 7.5 0 1 0 -15 0 Z M29 12.5 a7.5 7.5 0 1 0 15 0 a7.5 7.5 0 1 0 -15 0 Z";
    const string BearHead = "M24 10 C34.5 10 43 17 43 26.5 C43 36.5 34.5 42.5 24 42.5 C13.5 42.5 5 36.5 5 26.5 C5 17 13.5 10 24 10 Z";
    const string BearFace = "M13.6 23.6 a2.7 2.7 0 1 0 5.4 0 a2.7 2.7 0 1 0 -5.4 0 Z M29 23.6 a2.7 2.7 0 1 0 5.4 0 a2.7 2.7 0 1 0 -5.4 0 Z "
        + "M15.6 33 a8.4 6.2 0 1 0 16.8 0 a8.4 6.2 0 1 0 -16.8 0 Z M20.6 30.8 a3.4 2.5 0 1 0 6.8 0 a3.4 2.5 0 1 0 -6.8 0 Z";
    const string Rug = "M22.8 8.7 L44.4 24.9 L25.2 39.3 L3.6 23.1 Z M22.8 12.3 L39.6 24.9 L25.2 35.7 L8.4 23.1 Z M22.8 14.9 L36.1 24.9 L25.2 "
        + "33.1 L11.9 23.1 Z M24 20.9 L28.2 24 L24 27.1 L19.8 24 Z";
    const string Tassels = "M18.5 5.5 L22 8.1 L20.4 9.3 L16.9 6.7 Z M15 8.1 L18.5 10.7 L16.9 11.9 L13.4 9.3 Z M11.4 10.7 L15 13.4 L13.4 14.6 L9.8 "
        + "11.9 Z M7.9 13.4 L11.4 16 L9.8 17.2 L6.3 14.6 Z M4.4 16 L7.9 18.7 L6.3 19.9 L2.8 17.2 Z M0.9 18.7 L4.4 21.3 L2.8 22.5 "
        + "L-0.7 19.9 Z M45.2 25.5 L48.7 28.1 L47.1 29.3 L43.6 26.7 Z M41.7 28.1 L45.2 30.8 L43.6 32 L40.1 29.3 Z M38.2 30.8 "
        + "L41.7 33.4 L40.1 34.6 L36.6 32 Z M34.6 33.4 L38.2 36.1 L36.6 37.3 L33 34.6 Z M31.1 36.1 L34.6 38.7 L33 39.9 L29.5 37.3 "
        + "Z M27.6 38.7 L31.1 41.3 L29.5 42.5 L26 39.9 Z";
    const string PawPad = "M24 23.4 C31.4 23.4 38.6 31.6 37.6 38 C36.6 43.2 29.2 41.8 24 41.8 C18.8 41.8 11.4 43.2 10.4 38 C9.4 31.6 16.6 23.4 24 23.4 Z";
    const string PawToes = "M4 23 a4.8 6.2 0 1 0 9.6 0 a4.8 6.2 0 1 0 -9.6 0 Z M13 12.6 a4.8 6.4 0 1 0 9.6 0 a4.8 6.4 0 1 0 -9.6 0 Z M25.4 12.6 a4.8 6.4 0 1 0 9.6 0 a4.8 6.4 0 1 0 -9.6 0 Z M34.4 23 a4.8 6.2 0 1 0 9.6 0 a4.8 6.2 0 1 0 -9.6 0 Z";
    const string Heart = "M24 41 C10 31 5 24 5 16.5 C5 10.5 9.5 7 14.5 7 C18.5 7 22 9.4 24 13 C26 9.4 29.5 7 33.5 7 C38.5 7 43 10.5 43 16.5 C43 24 38 31 24 41 Z";
    const string CatHead = "M10.4 2.8 L17.6 7.4 C21.6 6.4 26.4 6.4 30.4 7.4 L37.6 2.8 C39.4 1.8 41.2 2.8 41.2 5 L42 16 C43 24.6 35 29.4 24 29.4 "
        + "C13 29.4 5 24.6 6 16 L6.8 5 C6.8 2.8 8.6 1.8 10.4 2.8 Z M14.6 17 a2.5 2.9 0 1 0 5 0 a2.5 2.9 0 1 0 -5 0 Z M28.4 17 a2.5 2.9 0 1 0 5 0 "
        + "a2.5 2.9 0 1 0 -5 0 Z";
    const string BowTie = "M10.6 31.8 L21 35.4 C22.8 34.2 25.2 34.2 27 35.4 L37.4 31.8 C39.4 31.2 41 32.4 41 34.4 L41 43 C41 45 39.4 46.2 37.4 "
        + "45.6 L27 42 C25.2 43.2 22.8 43.2 21 42 L10.6 45.6 C8.6 46.2 7 45 7 43 L7 34.4 C7 32.4 8.6 31.2 10.6 31.8 Z";
    const string Sparkles = "M19 5 C20.8 16 23 18.4 34 20 C23 21.6 20.8 24 19 35 C17.2 24 15 21.6 4 20 C15 18.4 17.2 16 19 5 Z M36 25 C37 31.8 38.6 33.2 45 34.2 C38.6 35.2 37 36.6 36 43.4 C35 36.6 33.4 35.2 27 34.2 C33.4 33.2 35 31.8 36 25 Z";
    const string Four = "M10 6 L18 6 C20.2 6 21.6 7.4 21.6 9.6 L21.6 18 C21.6 20.2 20.2 21.6 18 21.6 L10 21.6 C7.8 21.6 6.4 20.2 6.4 18 L6.4 9.6 C6.4 7.4 7.8 6 10 6 Z "
        + "M30 6 L38 6 C40.2 6 41.6 7.4 41.6 9.6 L41.6 18 C41.6 20.2 40.2 21.6 38 21.6 L30 21.6 C27.8 21.6 26.4 20.2 26.4 18 L26.4 9.6 C26.4 7.4 27.8 6 30 6 Z "
        + "M10 26.4 L18 26.4 C20.2 26.4 21.6 27.8 21.6 30 L21.6 38.4 C21.6 40.6 20.2 42 18 42 L10 42 C7.8 42 6.4 40.6 6.4 38.4 L6.4 30 C6.4 27.8 7.8 26.4 10 26.4 Z "
        + "M30 26.4 L38 26.4 C40.2 26.4 41.6 27.8 41.6 30 L41.6 38.4 C41.6 40.6 40.2 42 38 42 L30 42 C27.8 42 26.4 40.6 26.4 38.4 L26.4 30 C26.4 27.8 27.8 26.4 30 26.4 Z";

    const string Hairdo = "M24 5 C12 5 6 14 7 26 C7.5 33 5 38 4 41 C9 43 15 41 17 37 C12 32 12 25 14 21 C20 21 26 18 29 14 C30 18 33 21 35 22 C36 27 35 33 31 37 C33 41 39 43 44 "
        + "41 C43 38 40.5 33 41 26 C42 14 36 5 24 5 Z";
    const string Fringe = "M24 6 C12 6 5 14 5 25 C5 28 6 31 7 33 C9 28 11 24 14 21 C14 25 13 28 12 31 C17 29 20 25 22 20 C23 24 22 28 21 31 C26 29 29 25 30 20 C32 24 32 27 31 30 "
        + "C35 28 36 25 37 22 C40 25 41 29 41 33 C42 31 43 28 43 25 C43 14 36 6 24 6 Z";
    const string Ponytail = "M28 3 C18 3 12 9.6 12.4 18.6 C13 24 15 28 18 31 C20 27.6 23 25.4 27 24.6 C29 22.6 29.4 20 29 16.4 C34 18 40 17.4 "
        + "43.6 14.6 C42.6 7.4 36 3 28 3 Z M9.6 7.4 C4.6 7.4 1.6 13 1.6 20 C1.6 30 5 37 1.6 45 C11 44 17.6 38 15.6 31 C11.4 26 9.4 20.6 9.6 14 Z";
    const string Profile = "M31.6 19.6 C36 20.2 40 19.4 43.2 17.8 L43.8 23 L46 27 C46.6 28.4 45.8 29.2 44.2 29.4 C44 36 40 40 33.6 40 C26.6 40 22 "
        + "37 20 32.6 C21.6 29.4 24.6 27.4 28.6 26.8 C31 24.6 31.6 22 31.6 19.6 Z M35.6 26.4 a2 2.4 0 1 0 4 0 a2 2.4 0 1 0 -4 0 Z";
    const string Fingers = "M18.6 26.1 L14 12.1 A2.9 2.9 0 0 0 8.4 13.9 L12.6 27.9 Z M24.8 24.7 L23 7.1 A3 3 0 0 0 17 7.7 L18.4 25.3 Z M31 25.3 "
        + "L32.2 8.2 A3 3 0 0 0 26.2 7.8 L24.6 24.7 Z M36.3 28.3 L40 14.8 A2.7 2.7 0 0 0 34.8 13.2 L30.5 26.5 Z";
    const string Palm = "M12.4 25.4 C18 23.4 31 23.4 36.6 27 C37.2 33 35.8 38 33.2 41 C31.6 43 29.6 44 27 44 L21.6 44 C18.6 44 16.4 43 14.6 "
        + "40.8 L4 29 C2 25.6 6.4 22.2 9.4 24.8 L13 28 Z";
    const string Face = "M24 5 a19 19 0 1 0 .01 0 Z M15 20 a3 4 0 1 0 6 0 a3 4 0 1 0 -6 0 Z M27 20 a3 4 0 1 0 6 0 a3 4 0 1 0 -6 0 Z M15 29 C18 38 30 38 33 29 C27 32 21 32 15 "
        + "29 Z";
    const string Top = "M16 7 C18 11 30 11 32 7 L38 9 C41 10 44 15 45 20 C45.5 22 44 23 42 23.5 L36.5 25 L36.5 38 C36.5 40.5 35 42 32.5 42 L15.5 42 C13 42 11.5 40.5 11.5 38 "
        + "L11.5 25 L6 23.5 C4 23 2.5 22 3 20 C4 15 7 10 10 9 Z";
    const string Bottom = "M13 6 L35 6 C36.5 6 37.5 7 37.7 8.5 L41 38.5 C41.2 40.5 40 42 38 42 L30.5 42 C28.8 42 27.6 41 27.3 39.3 L24 22 L20.7 39.3 C20.4 41 19.2 42 17.5 42 L10 "
        + "42 C8 42 6.8 40.5 7 38.5 L10.3 8.5 C10.5 7 11.5 6 13 6 Z";
    const string Gown = "M17 4 C18 9 30 9 31 4 C33 4 34.5 5.5 34.5 7.5 L33 19 C36 25 40 32 42 38 C43 40.5 41.5 42 39.5 42.4 C29 44.6 19 44.6 8.5 42.4 C6.5 42 5 40.5 6 38 C8 32 "
        + "12 25 15 19 L13.5 7.5 C13.5 5.5 15 4 17 4 Z";
    const string Socks = "M17 4 L31 4 C33 4 34 5 34 7 L34 24 L41 31 C44 34 44 38 41 41 C38 44 34 44 31 41 L18 30 C16 28 15 26 15 23 L15 7 C15 5 15.6 4 17 4 Z";
    const string Shoes = "M5 15 C5 13 7 12 9 13 C14 16 18 16 20 13 C21 11.5 23 11.5 24 13 C27 19 32 23 38 24.5 C43 25.8 45 29 45 33 C45 35 44 36 42 36 L8 36 C5.5 36 4 34.5 4 32 "
        + "C4 26 5.5 21 5 15 Z M6 39 L43 39 C43.5 41 42 42.5 40 42.5 L9 42.5 C7 42.5 5.7 41 6 39 Z";
    const string Hat = "M24 8 C14 8 10.5 16 10.5 25 C6.5 26.5 3 29 3 32 C3 37 13 40 24 40 C35 40 45 37 45 32 C45 29 41.5 26.5 37.5 25 C37.5 16 34 8 24 8 Z";
    const string Lenses = "M3 29 a10 10 0 1 0 20 0 a10 10 0 1 0 -20 0 Z M7.5 29 a5.5 5.5 0 1 0 11 0 a5.5 5.5 0 1 0 -11 0 Z M25 29 a10 10 0 1 0 20 "
        + "0 a10 10 0 1 0 -20 0 Z M29.5 29 a5.5 5.5 0 1 0 11 0 a5.5 5.5 0 1 0 -11 0 Z";
    const string GlassesArms = "M3 29 L7 14 C8 10.4 10.6 8.6 14 9 A2.1 2.1 0 0 1 13.6 13.2 C12 13 11.4 13.8 11 15.2 L7.4 28 Z M45 29 L41 14 C40 "
        + "10.4 37.4 8.6 34 9 A2.1 2.1 0 0 0 34.4 13.2 C36 13 36.6 13.8 37 15.2 L40.6 28 Z M20.4 25.4 C22.4 23.2 25.6 23.2 27.6 25.4 L26 29.4 "
        + "C24.8 28.2 23.2 28.2 22 29.4 Z";
    const string Dyes = "M24 5 C12 5 4 13 4 23 C4 34 12 43 22 43 C26 43 27 40 26 37 C25 34 27 31 31 31 L37 31 C41 31 44 28 44 23 C44 13 35 5 24 5 Z M10 22 a3.6 3.6 0 1 0 7.2 0 "
        + "a3.6 3.6 0 1 0 -7.2 0 Z M18 13 a3.6 3.6 0 1 0 7.2 0 a3.6 3.6 0 1 0 -7.2 0 Z M29 15 a3.6 3.6 0 1 0 7.2 0 a3.6 3.6 0 1 0 -7.2 0 Z";

    /// <summary>The name of the icon for the first sub-tab, which contains all items of a tab.</summary>
    public const string All = "All";

    static readonly Dictionary<string, Sign> signs = new()
    {
        ["Seats"] = new([Seats]),
        ["Tables"] = new([Tables]),
        ["Beds"] = new([Beds]),
        ["Storage"] = new([Storage]),
        ["Rooms"] = new([Pot]),
        ["Lamps"] = new([Lamps]),
        ["Plants"] = new([Plants]),
        ["Play"] = new([BearEars, BearHead], BearFace),
        ["OnWalls"] = new([Frame], Hills),
        ["Carpets"] = new([Rug, Tassels]),
        ["Papers"] = new([Papers]),
        ["Pets"] = new([PawPad, PawToes]),
        [All] = new([Four]),
        ["Hairdo"] = new([Hairdo]),
        ["Fringe"] = new([Fringe]),
        ["HairBehind"] = new([Ponytail, Profile]),
        ["Skin"] = new([Fingers, Palm]),
        ["Face"] = new([Face]),
        ["Top"] = new([Top]),
        ["Bottom"] = new([Bottom]),
        ["Dress"] = new([Gown]),
        ["Socks"] = new([Socks]),
        ["Shoes"] = new([Shoes]),
        ["Hat"] = new([Hat]),
        ["Glasses"] = new([Lenses, GlassesArms]),
        ["Dyes"] = new([Dyes]),
        ["Sticker"] = new([Heart]),
        ["Pet"] = new([PawPad, PawToes]),
        ["PetOutfit"] = new([CatHead, BowTie]),
        ["Background"] = new([Frame], Hills),
        ["Effect"] = new([Sparkles]),
    };

    /// <summary>The names of the icons on the tabs of the furniture catalogue. In the dictionary, they must be above "All".</summary>
    public static IEnumerable<string> Tabs => signs.Keys.TakeWhile(static name => name != All);

    public static IEnumerable<string> DressUp => signs.Keys.SkipWhile(static name => name != All).Skip(1);

    public static IEnumerable<string> DressUpSubTabs =>
        ["Hairdo", "Fringe", "HairBehind", "Socks", "Shoes", "Pet", "PetOutfit", "Glasses", "Sticker"];

    public static void Draw(SKCanvas canvas, string name, SKPoint middle, float size, SKColor color)
    {
        var sign = signs[name];
        canvas.SaveLayer();
        canvas.Translate(middle.X - size / 2, middle.Y - size / 2);
        canvas.Scale(size / 48);
        using var fill = Fill(color);
        foreach (var shape in sign.Shapes)
            Draw(shape, fill);
        using var away = Fill(SKColors.Black);
        away.BlendMode = SKBlendMode.DstOut;
        Draw(sign.Cut, away);
        canvas.Restore();

        void Draw(string shape, SKPaint paint)
        {
            using var path = SKPath.ParseSvgPathData(shape);
            if (path == null)
                return;
            path.FillType = SKPathFillType.EvenOdd;
            canvas.DrawPath(path, paint);
        }
    }
}

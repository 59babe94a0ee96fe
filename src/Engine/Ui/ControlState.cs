/*
 * Names the cases by which ControlLook.ColorOf picks a colour, Normal being its fallback.
 */
namespace Engine;

public enum ControlState { Normal, Hover, Pressed, Selected, Disabled }

using System.Numerics;

namespace Ridar;

public sealed partial class PolishingSequence
{
    /// <summary>What happens to each object, and when. The values at the end mean something else for every kind of step.</summary>
    public sealed class Step
    {
        /// <summary>After all steps before it, or together with the last one.</summary>
        public enum AttachMethod { Append = 0, Join = 1 }

        public enum TweenType { Move = 0, LocalMove = 1, Scale = 2, Fade = 3, Color = 4, ShakeRotation = 5 }

        /// <summary>To the value, or from there to where it is.</summary>
        public enum MoveType { To = 0, From = 1 }

        /// <summary>What the delay grows with: the place in a list, or among the siblings.</summary>
        public enum DelayType { Time = 0, VuzavoviIndex = 1, SiblingIndex = 2, SiblingIndexReverse = 3 }

        public enum AutoKillMode { Kill = 0, KeepAlive = 1 }

        [Field] AttachMethod _attachMethod;
        [Field] TweenType _tweenType;
        [Field] float _duration = 1;
        [Field] DelayType _delayType;
        [Field] float _delay;

        /// <summary>Seconds more for each place.</summary>
        [Field] float _delayFactor;
        [Field] bool _ignoreTimeScale;
        [Field] Ease _ease = Ease.Linear;
        [Field] int _loops;
        [Field] LoopKind _loopType;
        [Field] MoveType _moveType;

        /// <summary>Whether it can be played again when it is over.</summary>
        [Field] AutoKillMode _autoKillMode;

        /// <summary>The value is added to what is there; a shake calms down.</summary>
        [Field] bool _bool_1;

        /// <summary>Moves by whole units.</summary>
        [Field] bool _bool_2;

        /// <summary>Place, size or strength.</summary>
        [Field] Vector3 _vector3_1;

        /// <summary>Alpha, or randomness.</summary>
        [Field] float _float_1;

        /// <summary>How often it shakes in a second.</summary>
        [Field] int _int_1;
        [Field] Color _color_1 = Engine.Color.Black;

        public AttachMethod attachMethod => _attachMethod;
        internal bool ignoresTimeScale => _ignoreTimeScale;
        internal bool comesFrom => _moveType == MoveType.From && _tweenType != TweenType.ShakeRotation;

        /// <summary>The step's tween for one object; none where the object has nothing to animate.</summary>
        public Tween render(SceneObject target)
        {
            Tween tween = Make(target);
            if (_bool_1 && _tweenType != TweenType.ShakeRotation && (_tweenType != TweenType.Color || comesFrom))
                tween.Relative();
            if (comesFrom)
                tween.From();
            return tween.Loops(_loops, _loopType).Ease(_ease).Delay(DelayFor(target)).RealTime(_ignoreTimeScale).Keep(_autoKillMode == AutoKillMode.KeepAlive);
        }

        internal float DelayFor(SceneObject target) => _delay + _delayFactor * _delayType switch
        {
            DelayType.VuzavoviIndex => target.GetAbove<MonoVuzavovi>()?.Object.SiblingIndex ?? 0,
            DelayType.SiblingIndex => target.SiblingIndex,
            DelayType.SiblingIndexReverse => (target.Parent?.Children.Count ?? 1) - 1 - target.SiblingIndex,
            _ => 0,
        };

        Tween Make(SceneObject target) => _tweenType switch
        {
            TweenType.Move when _bool_2 => Tween.To(target, static o => o.WorldPosition, static (o, at) => o.WorldPosition = Whole(at), _vector3_1, _duration),
            TweenType.Move => target.FlyTo(_vector3_1, _duration),
            TweenType.LocalMove when _bool_2 => Tween.To(target, static o => o.Position, static (o, at) => o.Position = Whole(at), _vector3_1, _duration),
            TweenType.LocalMove => target.MoveTo(_vector3_1, _duration),
            TweenType.Scale => target.ScaleTo(_vector3_1, _duration),
            TweenType.Fade => target.Get<Group>()?.FadeTo(_float_1, _duration) ?? target.Get<Graphic>()?.FadeTo(_float_1, _duration) ?? default,
            TweenType.Color => target.Get<Graphic>()?.ColorTo(_color_1, _duration) ?? default,
            _ => target.ShakeAngles(_vector3_1, _duration, _int_1, _float_1, _bool_1),
        };

        static Vector3 Whole(Vector3 at) => new(MathF.Round(at.X), MathF.Round(at.Y), MathF.Round(at.Z));
    }
}

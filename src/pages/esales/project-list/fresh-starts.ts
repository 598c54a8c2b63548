import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { filter, merge, type Observable, of } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { LoginEvent } from '#core/constants/user-codes';

/** When the list starts over: as it opens, when its address asks for it, and when somebody signs in. */
export function freshStarts(): Observable<unknown> {
  return merge(
    of('opened'),
    inject(ActivatedRoute).queryParams.pipe(filter((values) => 'refresh' in values)),
    inject(AuthService)
      .isLoginOrLogout()
      .pipe(filter((event) => event === LoginEvent.LOGIN)),
  );
}
